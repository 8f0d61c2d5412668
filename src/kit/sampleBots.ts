/**
 * First id and names of the bots on the server where new players start. Some tests replace the names by ones that are
 * hard to lay out.
 */
export const sampleBots = {
  firstId: 1_128_000,
  names: ['沈知意', '林清欢', '苏明月', '顾婉儿', '陆若溪', '叶锦书', '江含烟', '白听雪', '秦半夏', '许小满'],
};
