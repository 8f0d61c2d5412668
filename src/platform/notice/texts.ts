export const noticeTexts = {
  p611: '这一页还没有写好，请稍后再来看',
};
