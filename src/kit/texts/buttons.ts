/** Labels of buttons that many screens share. */
export const buttonsTexts = {
  BtnText: {
    Confirm: '确定',
    Cancel: '取消',
    Retry: '重试',
    Back: '返回登录',
    Buy: '购买',
    Use: '使用',
    Receive: '领取',
    Goto: '前往',
    Obtain: '获取',
    Free: '免费',
    Sell: '出售',
    See: '看看',
    Close: '关闭',
  },
};
