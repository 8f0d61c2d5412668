import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import { ease } from '#engine/ease';
import type { Node } from '#engine/Node';
import { clearTweens, tween } from '#engine/Tween';
import { GuideNewProxy } from '#features/town/guide/GuideNewProxy';
import { host } from '#framework/config/host';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { MainlineEventType } from '#framework/enums/mainline';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { PathUtil } from '#framework/util/PathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { ShakeUtils } from '#kit/effect/ShakeUtils';
import { UIHelper } from '#kit/UIHelper';
import { submit } from '#kit/view/tap';
import { MainlineLevelItemUI } from '#ui/mainline/item/MainlineLevelItem';
import { MainlineProxy } from '../../MainlineProxy';
import type { StoryLevel } from '../../MainlineRefs';

const HEIGHT = 860;
/** Height of the paper scroll that shows a locked level. */
const CLOSED_HEIGHT = 250;
/** Height of the paper scroll that shows the current level. Smaller if the screen has less room. */
const NOW_HEIGHT = 1095;
const ROLL_MS = 500;
/** Maximum width of a level's description. Wider descriptions are scaled down. */
const DESC_WIDTH = 150;
const { RENOWN } = eCURRENCY_INITIAL_TYPE;

const typeSkins: Partial<Record<MainlineEventType, string>> = {
  [MainlineEventType.BOSS]: 'ui/plot/fontui_plot_icon_type_02.png',
  [MainlineEventType.CLOTHES]: 'ui/plot/fontui_plot_icon_type_01.png',
};

/** Level of the story, shown as a paper scroll in the chapter view. */
export class MainlineLevelItem extends MainlineLevelItemUI {
  private stage: StoryLevel | null = null;

  constructor() {
    super();
    this.boxReward.on('click', this, (tap: { stopPropagation(): void }) => {
      tap.stopPropagation();
      this.openBox();
    });
    this.btnRenown.on('click', this, (tap: { stopPropagation(): void }) => {
      tap.stopPropagation();
      UIHelper.showItemGetWay(new ItemVO(RENOWN));
    });
  }

  set dataSource(stage: StoryLevel) {
    this.setData(stage);
  }

  setData(stage: StoryLevel): void {
    const isSame = this.stage === stage;
    this.stage = stage;
    const { re } = MainlineProxy;
    const { stageRefId, chapterRefId, levelId } = stage;
    const isPassed = re.isPassed(stageRefId);
    const isNow = !isPassed && stageRefId === re.getCurrentRefId();
    const isClosed = !isPassed && !isNow;
    this.imgSelect.visible = isNow;
    this.imgLock.visible = isClosed;
    this.boxContent.visible = !isClosed;
    this.imgBg.skin = `ui/plot/scale9_plot_window_00${isClosed ? '_1' : isNow ? '_2' : ''}.png`;
    this.roll(isNow ? NOW_HEIGHT : isClosed ? CLOSED_HEIGHT : HEIGHT, isNow && !isSame);
    if (isClosed) return;
    this.lbName.text = `${chapterRefId}-${levelId} ${stage.name}`;
    this.imgHead.skin = PathUtil.getPaintingHeadBase(stage.levelIcon);
    this.imgHeadBg.skin = `ui/plot/plot_img_0${isNow ? 5 : 4}.png`;
    this.imgName.skin = `ui/plot/plot_img_0${isNow ? 2 : 1}.png`;
    this.boxHead.scale(isNow ? 1.4 : 1);
    this.showDescription(stage.levelDesc);
    this.showLock(isNow);
    this.showBox(stage);
  }

  /** Sets the height of the paper scroll. `isSeen`: whether the player should see the scroll unroll (animation). */
  private roll(wanted: number, isSeen: boolean): void {
    const room = (this.parent as Node | null)?.height || NOW_HEIGHT;
    const height = Math.min(wanted, room);
    const parts = [this.imgBg, this.imgSelect];
    const place = Math.max(0, height - HEIGHT) / 2;
    for (const part of [...parts, this.boxContent]) clearTweens(part);
    if (!isSeen || MainlineProxy.re.isChapterEffect) {
      for (const part of parts) part.height = height;
      this.boxContent.y = place;
      return;
    }
    for (const part of parts) {
      part.height = Math.min(HEIGHT, room);
      tween(part, { height }, ROLL_MS, { ease: ease.bounceOut });
    }
    this.boxContent.y = 0;
    tween(this.boxContent, { y: place }, ROLL_MS, { ease: ease.bounceOut });
  }

  /** Shows the description of the level in vertical columns, from right to left. */
  private showDescription(text: string): void {
    const length = host.isNative ? 9 : 11;
    // Punctuation marks stay in the column of the text before them.
    const parts = text.match(new RegExp(`.{1,${length}}[，。？]?`, 'g')) ?? [];
    const columns = parts.map((part) => [...part].join('\n')).reverse();
    this.listDesc.repeatX = columns.length;
    this.listDesc.width = Number.NaN;
    this.listDesc.renderHandler = (cell: { lbDesc: { text: string } }, index: number) => {
      cell.lbDesc.text = columns[index] ?? '';
    };
    this.listDesc.array = columns;
    this.listDesc.scale(Math.min(1, DESC_WIDTH / this.listDesc.width));
  }

  /** Shows the required level if the player's level is too low for the chapter. */
  private showLock(isNow: boolean): void {
    const { unlock, ref } = MainlineProxy.re.chapterUnlock(this.stage!.chapterRefId);
    const isLocked = isNow && !unlock;
    const type = MainlineProxy.re.getLevelType(this.stage!.chapterRefId, this.stage!.levelId);
    const skin = type && typeSkins[type];
    this.boxLock.visible = isLocked;
    this.boxHead.visible = this.listDesc.visible = !isLocked;
    this.imgType.visible = !isLocked && !!skin;
    if (skin) this.imgType.skin = skin;
    this.lbLevel.text = StringUtil.format(Language.c127, ref?.identityId ?? 0);
    this.lbRenown.text = MathUtil.brief(ItemUtils.getResItemNum(RENOWN));
  }

  private showBox({ chapterRefId, levelId, boxReward }: StoryLevel): void {
    const [first] = ItemUtils.design2itemList(boxReward);
    const isDue = MainlineProxy.re.hasLevelReward(chapterRefId, levelId);
    this.boxReward.visible = first !== undefined;
    this.imgReward.skin = first?.getItemIcon() ?? '';
    this.lbReward.text = first ? MathUtil.brief(first.count) : '';
    this.imgTaken.visible = MainlineProxy.re.isTakeReward(chapterRefId, levelId);
    this.imgRed.visible = isDue;
    if (isDue) ShakeUtils.shake(this.boxReward, -3, 5);
    else ShakeUtils.stopShake(this.boxReward);
  }

  private openBox(): void {
    // The list may not have filled this cell yet.
    if (!this.stage) return;
    const { chapterRefId, levelId, boxReward } = this.stage;
    const { re } = MainlineProxy;
    if (re.hasLevelReward(chapterRefId, levelId)) {
      void submit(this.boxReward, () => re.requestMainReward(chapterRefId, levelId));
      return;
    }
    const [first] = ItemUtils.design2itemList(boxReward);
    const isTaken = re.isTakeReward(chapterRefId, levelId);
    if (first && !(isTaken && GuideNewProxy.re.getTopGroup())) ItemUtils.showCommonItemDetail(first);
  }
}
