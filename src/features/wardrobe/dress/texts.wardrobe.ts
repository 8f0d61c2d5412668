/** Texts for the player's clothes: search, duplicates and sharing. */
export const wardrobeTexts = {
  p176: '还没有商会',
  p316: '每件衣裳都要留一件自己穿',
  p317: '拥有',
  p321: '这里没有重复的衣裳',
  p585: '全部',
  p961: '{0}星',
  p962: '不成套',
  p963: '{0}~{1}级',
  p964: '已筛选',
  p1006: '加入商会后才能分享给会里的姐妹',
  hx51: '{0}阶',
  m203: '这身搭配已经看不到了',
  w83: '先选几件衣裳吧',
  w169: '单件',
  languageDress: {
    dressNoSearchContent: '先写下想找的名字',
    dressNoSearchKey: '先选一种风格或场合',
    outfitKept: '收好了，试衣间的「收藏搭配」里能找到',
    dressNoSearchResult: '没有找到，换个说法试试吧',
  },
};
