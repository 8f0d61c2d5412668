/**
 * Bots (simulated players) for the sample data in `samples.ts` files: first player id, and names. They exist on the
 * server where new players start. A test replaces the names with ones that are easily displayed wrong.
 */
export const sampleBots = {
  firstId: 1_128_000,
  names: ['沈知意', '林清欢', '苏明月', '顾婉儿', '陆若溪', '叶锦书', '江含烟', '白听雪', '秦半夏', '许小满'],
};
