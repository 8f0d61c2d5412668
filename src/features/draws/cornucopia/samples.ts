export const samples = {
  CornucopiaRecordView: () => ['', 100, 300],
};
