export const sampleArguments = {
  CornucopiaRecordView: () => ['', 100, 300],
};
