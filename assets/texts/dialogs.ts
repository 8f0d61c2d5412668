/** Texts of the dialogs that every feature shares. */
export const dialogs = {
  p300: '确定',
  cancel: '取消',
  hint: '提示',
};
