import type { PointerEvent } from '#engine/Stage';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { Language } from '#framework/Language';
import { MainCityRollingItemUI } from '#ui/mainCity/item/MainCityRollingItem';
import { ERollingLabel, type MainCityRollingVO } from '../../MainCityRollingVO';

/** Background, text and outline colour of the label that shows whether a contest includes other servers. */
const LABELS: Partial<Record<ERollingLabel, readonly [skin: string, text: () => string, stroke: string]>> = {
  [ERollingLabel.thisServer]: ['ui/common/gg_229.png', () => Language.zz46, '#E37D63'],
  [ERollingLabel.crossServer]: ['ui/common/gg_230.png', () => Language.zz47, '#CC63E3'],
};

/** Page of the main city's banner. A tap opens its contest. */
export class MainCityRollingItem extends MainCityRollingItemUI {
  private page: MainCityRollingVO | null = null;

  constructor() {
    super();
    this.on('click', this, this.onTap);
  }

  set dataSource(page: MainCityRollingVO) {
    this.page = page;
    this.img.skin = page.imgSkin;
    this.lbName.text = page.name;
    const label = LABELS[page.label];
    this.imgLabel.visible = !!label;
    if (!label) return;
    const [skin, text, stroke] = label;
    this.imgLabel.skin = skin;
    this.lbLabel.text = text();
    this.lbLabel.strokeColor = stroke;
  }

  private onTap(tap: PointerEvent): void {
    const way = this.page?.getWayRefId;
    if (way) GetWayMgr.it.pushMediatorOfId(way, undefined, tap, this.page!.uuid);
  }
}
