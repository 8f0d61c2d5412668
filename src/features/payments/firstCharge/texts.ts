export const firstChargeTexts = {
  p197: '第一天',
  p198: '第二天',
  p199: '第三天',
  p202: '去充值',
} as const;
