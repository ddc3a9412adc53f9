namespace protobuf;

// A field of bytes that never came reads as an empty array, as texts and lists read as empty.
partial class PBMessage { public PBMessage() => content = []; }
partial class PBGameListResponse { public PBGameListResponse() => stat = []; }
partial class PBPreVerifyResponse { public PBPreVerifyResponse() => stat = []; }
partial class PBRecordUploadRequest { public PBRecordUploadRequest() => record = []; }
partial class PBRecordDownloadResponse { public PBRecordDownloadResponse() => record = []; }
