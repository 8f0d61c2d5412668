export const sampleViewArguments = {
  CornucopiaRecordView: () => ['', 100, 300],
};
