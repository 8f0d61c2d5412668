/** Texts and log messages about maps and their actors. */
export const mapsTexts = {
  m17: '地图数据读取失败：',
  m20: '释放不再使用的地图：',
  m21: '角色正在进行同样的行为：',
  m22: '找不到去那里的路：',
  m23: '老板，结账！',
  m28: '商铺到 {0} 级时开放这里',
};
