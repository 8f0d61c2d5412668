import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import { RPMgr } from '#data/redpoint/RPMgr';
import { eRpSkinType } from '#data/redpoint/RPTree';
import type { Node } from '#engine/Node';
import type { PointerEvent } from '#engine/Stage';
import { markup } from '#engine/text/markup';
import type { HtmlBox } from '#engine/ui/HtmlBox';
import type { Image } from '#engine/ui/Image';
import { RPTalentPath } from '#features/partners/talent/RPTalentPath';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eITEM_SHOW_COUNT_TYPE } from '#framework/enums/items';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import type { ItemBox } from '#kit/item/ItemBox';
import { pushView, submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { ZodiacMainViewUI } from '#ui/zodiac/ZodiacMainView';
import { ZodiacMgr } from '../ZodiacMgr';
import { ZodiacProxy } from '../ZodiacProxy';
import type { ZodiacPointRef } from '../ZodiacRefs';
import type { ZodiacVO } from '../ZodiacVO';
import { starBonusText } from './starBonusText';
import { zodiacProgressText } from './zodiacProgressText';

interface CountryCell extends Node {
  readonly imgIcon: Image;
  readonly imgSelect: Image;
  readonly imgComplete: Image;
  readonly lbProgress: HtmlBox;
}

/**
 * Vertical position of the upgrade button: `belowText` if a requirement is shown above the button, otherwise `alone`.
 */
const BUTTON_Y = { alone: 39, belowText: 53 };

/** Shows the zodiac signs, their constellations, and the selected star, which the player can upgrade here. */
export class ZodiacMainMediator extends view(ZodiacMainViewUI, eOpenRefId.Zodiac) {
  static override readonly NAME: string = 'ZodiacMainMediator';
  private sign = 0;
  private constellation: ZodiacVO | null = null;
  private point: ZodiacPointRef | null = null;
  private missing: ItemVO | undefined;

  protected override listens(): EventHandlers {
    return {
      ...onAny([CmdCode.ZodiacInfo, CmdCode.ZodiacPointLevelUp], this.refreshAll),
      [CmdCode.ItemBc]: this.refreshStar,
    };
  }

  protected override onInitUI(): void {
    const { ui } = this;
    ui.listZodiac.tapHandler = ({ refId }) => this.chooseSign(refId);
    ui.listCountry.renderHandler = (cell: CountryCell, index: number) =>
      this.drawCountry(cell, ui.listCountry.getItem(index));
    ui.listCountry.tapHandler = (country) => this.chooseConstellation(country);
    ui.listCost.renderHandler = (cell: ItemBox) => {
      cell.showCountType = eITEM_SHOW_COUNT_TYPE.consume;
    };
    ui.zodiacItem.clickCallBack = (point) => this.showAttrMsg(point);
    ui.btnAttribute.on('click', this, () => pushView(ui.btnAttribute, 'ZodiacAttributeDialog'));
    ui.btn.clickHandler = (tap: PointerEvent) => this.upgradeStar(tap);
  }

  protected override updateUI(): void {
    this.refreshAll();
    void ZodiacProxy.re.sendZodiacInfo();
  }

  /** Refreshes the view after a star was upgraded, and selects the next star to upgrade. */
  private refreshAll(): void {
    this.updateList();
    this.updateCountryList();
    this.chooseConstellation(this.constellation);
  }

  /** Refreshes the price after the player's items changed, and keeps the selected star. */
  private refreshStar(): void {
    if (this.point) this.showAttrMsg(this.point);
  }

  /** Lists the unlocked zodiac signs and the first locked one. */
  private updateList(): void {
    const { listZodiac } = this.ui;
    const all = ZodiacMgr.it.zodiacRefs;
    const firstLocked = all.findIndex(({ refId }) => ZodiacMgr.it.getZodiacUnLockTips(refId) !== '');
    const shown = firstLocked < 0 ? all : all.slice(0, firstLocked + 1);
    const lastOpen = firstLocked < 0 ? shown.length - 1 : Math.max(0, firstLocked - 1);
    this.sign ||= shown[lastOpen]?.refId ?? 0;
    const index = shown.findIndex(({ refId }) => refId === this.sign);
    listZodiac.array = shown;
    listZodiac.selectedIndex = index;
    listZodiac.scrollTo(Math.max(0, index - 2));
    this.updateTip();
  }

  /** Shows the requirement of the next zodiac sign while the last unlocked sign is selected. */
  private updateTip(): void {
    const { listZodiac, lblUnlockTips, htmlBox } = this.ui;
    const last = listZodiac.getItem(listZodiac.length - 1);
    const text = last ? ZodiacMgr.it.getZodiacUnLockTips(last.refId) : '';
    lblUnlockTips.text = text;
    htmlBox.visible = text !== '' && listZodiac.selectedIndex === listZodiac.length - 2;
  }

  private chooseSign(sign: number): void {
    if (sign === this.sign || ZodiacMgr.it.getZodiacUnLockTips(sign)) return;
    this.sign = sign;
    this.constellation = null;
    this.refreshAll();
  }

  private updateCountryList(): void {
    const constellations = ZodiacMgr.it.zodiacDic.values().filter(({ zodiacId }) => zodiacId === this.sign);
    this.constellation ??= constellations.find(({ isComplete }) => !isComplete) ?? constellations[0] ?? null;
    this.ui.listCountry.array = constellations;
  }

  private drawCountry(cell: CountryCell, constellation: ZodiacVO | null): void {
    if (!constellation) return;
    const { country, zodiacId, isComplete, progress } = constellation;
    cell.imgIcon.skin = `ui/zodiac/jwtq_btn_0${country}.png`;
    cell.imgSelect.visible = constellation === this.constellation;
    cell.imgComplete.visible = isComplete;
    cell.lbProgress.html = isComplete ? markup`` : zodiacProgressText(progress.count, progress.total);
    RPMgr.setNode(cell, RPTalentPath.zodiacCountryPath(zodiacId, country), undefined, { skinType: eRpSkinType.upType });
  }

  private chooseConstellation(constellation: ZodiacVO | null): void {
    const { ui } = this;
    this.constellation = constellation;
    this.point = null;
    ui.listCountry.refresh();
    ui.boxMsg.visible = false;
    ui.zodiacItem.dataSource = constellation;
  }

  private showAttrMsg(point: ZodiacPointRef): void {
    const { ui } = this;
    const { rules } = ZodiacMgr.it;
    const level = ZodiacMgr.it.getPointLevel(point.refId, point.pointRefId);
    const cost = ItemUtils.design2itemList(rules.cost(point));
    const isTop = cost.length === 0;
    const isReached = rules.isReached(point);
    this.point = point;
    this.missing = isReached ? cost.find((price) => !ItemUtils.isCostEnough([price])) : undefined;
    ui.boxMsg.visible = true;
    ui.lblLevel.text = `${point.name} (Lv.${level})`;
    ui.lblValue.html = starBonusText(point, level);
    ui.lblMax.visible = isTop;
    ui.boxAct.visible = !isTop;
    ui.listCost.array = cost;
    ui.lblCondition.text = isReached ? '' : StringUtil.format(Language.c67, point.prePointLevel.split('_')[1]);
    ui.btn.gray = !isReached;
    ui.btn.y = isReached ? BUTTON_Y.alone : BUTTON_Y.belowText;
    RPMgr.setIcon(isReached && !this.missing, ui.btn, undefined, { skinType: eRpSkinType.upType });
  }

  private upgradeStar(tap: PointerEvent): void {
    const { point, missing, ui } = this;
    if (!point) return;
    if (ui.btn.gray) gameHooks.showTips(ui.lblCondition.text);
    else if (missing) {
      ItemUtils.showCustomItemDetail(new ItemVO(missing.itemRefId, missing.getBagCount()), { tap });
      gameHooks.showTips(Language.p806);
    } else void submit(ui.btn, () => ZodiacProxy.re.sendZodiacPointLevelUp(point.refId, point.pointRefId));
  }
}
