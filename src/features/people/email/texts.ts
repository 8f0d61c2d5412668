export const emailTexts = {
  m242: '信箱空空的，好消息总会来的',
  m243: 'd天hh:mm:ss',
  m244: '亲爱的掌柜：',
  m245: '梅街商会',
  p365: '已过期',
  p366: '有效期',
  LanguageEmail: {
    noMailToPickUpNow: '现在没有可领取的邮件',
    noMailToDelNow: '现在没有可删除的邮件',
    isDelAllMail: '要删除所有已读和已领取的邮件吗？',
  },
};
