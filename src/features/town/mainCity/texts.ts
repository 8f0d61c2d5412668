export const mainCityTexts = {
  everyMinute: '每分钟',
  zz46: '本服',
  zz47: '跨服',
  zz93: '闹场中',
};
