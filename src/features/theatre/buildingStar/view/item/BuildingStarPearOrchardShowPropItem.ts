import { colour } from '#assets/art/tokens';
import type { ItemVO } from '#data/item/ItemVO';
import { BuildingStarPearOrchardShowPropItemUI } from '#ui/buildingStar/item/BuildingStarPearOrchardShowPropItem';
import { PI_LAO } from '../../BuildingStarRules';

const DARK = '#6a3b45';

/** Change of the player's mood, enthusiasm or fatigue when an act starts. */
export class BuildingStarPearOrchardShowPropItem extends BuildingStarPearOrchardShowPropItemUI {
  set dataSource(item: ItemVO) {
    this.setData(item);
  }

  setData(item: ItemVO): void {
    const isAdded = item.itemRefId === PI_LAO;
    this.imgItem.skin = item.getItemIcon();
    this.labNum.text = `${isAdded ? '+' : '-'}${item.count}`;
    this.labNum.color = isAdded ? '#23fd06' : '#fd0a06';
    // Readable outlines: dark around green (fatigue gained), light around red (mood or enthusiasm lost).
    this.labNum.strokeColor = isAdded ? DARK : colour.paper;
  }
}
