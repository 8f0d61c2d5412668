export const questionnaireTexts = {
  leaveQuestions: '不填就没有谢礼了，真的要离开吗？',
};
