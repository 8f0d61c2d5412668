export const SUPPORT_PAGE_PATH = '/service/kefu.html';

const QUESTIONS = [
  ['怎样赚得更快？', '多雇伙计，扩建商铺，再请伙伴来坐镇。'],
  ['换了手机怎么办？', '用同一个账号登录，铺子和银票都在原处。'],
  ['礼品码在哪里用？', '升到5级后，点街上右侧的箭头，再点“礼品码”。'],
];

export const supportPage = `<!doctype html>
<html lang="zh-CN">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>梅街客服</title>
<style>
  body { margin: 0; padding: 20px; background: #fffbf2; color: #74493c; font: 16px/1.6 sans-serif; }
  h1 { margin: 0 0 12px; color: #5b3437; font-size: 22px; }
  details { margin: 10px 0; padding: 12px 16px; background: #ffefdb; border-radius: 14px; }
  summary { color: #5b3437; font-weight: bold; }
</style>
<h1>掌柜好，有什么可以帮您？</h1>
${QUESTIONS.map(([question, answer]) => `<details><summary>${question}</summary>${answer}</details>`).join('\n')}
`;
