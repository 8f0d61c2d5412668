export const mainCity = {
  everyMinute: '每分钟',
};
