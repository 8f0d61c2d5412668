/** Units of numbers, times and money. */
export const unitsTexts = {
  NumCN: ['零', '一', '二', '三', '四', '五', '六', '七', '八', '九'],
  NumCNUnit: ['', '十', '百', '千'],
  NumCNBigUnit: ['', '万', '亿', '万亿'],
  /** Units for 10^4, 10^8, 10^12 and 10^16. */
  p903: '万',
  p902: '亿',
  p901: '万亿',
  p900: '亿亿',
  p155: '秒',
  p150: '分钟',
  p149: '小时',
  p156: '天',
  p904: '个月',
  p71: '天',
  /** Format of a countdown with at least one day left. */
  m1: 'd天hh:mm:ss',
  /** Format of dates without a year, such as the first and last day of an activity. */
  m85: 'MM月dd日',
  w57: '{0}前在线',
  p517: '永久有效',
};
