/** The first neighbours of the server that new players find. Tests give them names that are harder to show. */
export const samplePeople = {
  firstId: 1_128_000,
  names: ['沈知意', '林清欢', '苏明月', '顾婉儿', '陆若溪', '叶锦书', '江含烟', '白听雪', '秦半夏', '许小满'],
};
