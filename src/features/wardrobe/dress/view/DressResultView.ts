import { ItemUtils } from '#data/item/ItemUtils';
import type { Animation } from '#engine/ani/Animation';
import { clock } from '#engine/Clock';
import { ease } from '#engine/ease';
import { loader } from '#engine/load/Loader';
import type { Node, XY } from '#engine/Node';
import { clearTweens, tween } from '#engine/Tween';
import { Markup } from '#engine/text/markup';
import { ShopProxy } from '#features/goods/shop/ShopProxy';
import { MainlineProxy } from '#features/story/mainline/MainlineProxy';
import { AutoAssetMgr } from '#framework/assets/AutoAssetMgr';
import { eShopId } from '#framework/enums/shops';
import { eBackgroundMusic } from '#framework/enums/views';
import type { EventHandlers } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { PathUtil } from '#framework/util/PathUtil';
import { ViewMgr } from '#framework/view/ViewMgr';
import { view } from '#framework/view/view';
import { EffectHelper } from '#kit/effect/EffectHelper';
import { EffectParams } from '#kit/effect/EffectParams';
import { ResLoading } from '#kit/loading/ResLoading';
import { MusicManager } from '#kit/sound/MusicManager';
import { UIHelper } from '#kit/UIHelper';
import type { CmdClothingStageBattleInfo, CmdItemVO } from '#protocol/net';
import { DressResultViewUI } from '#ui/dress/DressResultView';
import { DressHelper } from '../DressHelper';
import { DressProxy } from '../DressProxy';
import { ClothingStageRefMgr } from '../DressRefs';
import { starThresholds } from '../DressRules';
import { DressUtil } from '../DressUtil';
import { dressHooks } from '../hooks';
import type { DressResultScoreItem } from './item/DressResultScoreItem';
import {
  addScoreAnimation,
  BUBBLE_LIGHT_ANIMATION,
  GATHERING_ANIMATION,
  scoreBubblesOf,
  showScoreBubbles,
  TREE_CROWN,
} from './scoreLights';

type Args = readonly [
  stage: number,
  info: CmdClothingStageBattleInfo,
  rewards?: readonly CmdItemVO[] | null,
  closed?: ((won: boolean) => void) | null,
];

enum Phase {
  Loading,
  Playing,
  Scoring,
  Ended,
}

const [WORD_MS, FADE_MS, RETRIES] = [200, 500, 3] as const;
/**
 * Animations of the blooming tree. `GLOWS` (played once) and `SHINES` (repeated) contain one animation for each result,
 * from one to three stars. `FLOWERS` contains one flower for each star, with its position.
 */
const GLOWS = [
  'ani/dress/score/shuzifaguang1.ani',
  'ani/dress/score/shuzifaguang2.ani',
  'ani/dress/score/shuzifaguang3.ani',
] as const;
const SHINES = [
  'ani/dress/score/shuziliuguang1.ani',
  'ani/dress/score/shuziliuguang2.ani',
  'ani/dress/score/shuziliuguang3.ani',
] as const;
const FLOWERS = [
  ['ani/dress/score/yulanhua1.ani', { x: 112, y: -6 }],
  ['ani/dress/score/yulanhua2.ani', { x: 100, y: 268 }],
  ['ani/dress/score/yulanhua3.ani', { x: 640, y: 250 }],
] as const;
const WATER = 'ani/dress/score/water.ani';
const FLOWER_MS = 150;
const TIER_MS = 500;
const LOST_STAR_ALPHA = 0.3;

/** Result of an outfit contest, with an animation of a blooming tree. A tap skips the animation. */
export class DressResultView extends view(DressResultViewUI)<Args> {
  private phase = Phase.Loading;
  private isLoading = false;
  private tries = 0;
  private bubbles: readonly DressResultScoreItem[] = [];
  /** Running animations that play only once. They are removed if the player skips them. */
  private effects: Animation[] = [];
  private readonly open = new Set<number>();

  constructor(name: string) {
    super(name);
    this._isEventSwitch = true;
  }

  protected override listens(): EventHandlers {
    return { [NotifyName.SOCKET_RECONNECT_SUC]: this.load };
  }

  private get star(): number {
    return this.args[1].star;
  }
  private get tiers(): readonly Node[] {
    const { boxRank1, boxRank2, boxRank3 } = this.ui;
    return [boxRank3, boxRank2, boxRank1];
  }
  private get stars(): readonly Node[] {
    const { imgStar1, imgStar2, imgStar3 } = this.ui;
    return [imgStar1, imgStar2, imgStar3];
  }

  protected override onInitUI(): void {
    const { ui, star } = this;
    const music = MusicManager.ins();
    for (const cell of scoreBubblesOf(ui)) cell.visible = false;
    this.showStage();
    this.showWord();
    ui.boxEffect.draw.rect(-400, -400, 1550, 2134).fill({ color: 0x2e1828, alpha: 0.6 });
    ui.boxUI.visible = false;
    ui.viewDetail.alpha = 0;
    ui.on('click', this, this.skip);
    ui.boxUI.on('click', this, this.closeWithResult);
    ui.btnShop.visible = !gameHooks.hideRecharge();
    ui.btnShop.clickHandler = () => this.openShop();
    music.stopMusic(false);
    music.playSound(star > 0 ? '7jiesuanchenggong' : '8jiesuanshibai');
    this.load();
    if (star > 0 && dressHooks.playsContestItself()) this.autoClose();
  }

  private showStage(): void {
    const { ui } = this;
    const [stage, { look }] = this.args;
    const clothes = look?.clothingRefId ?? [];
    const thresholds = starThresholds(ClothingStageRefMgr.it.getClothingStageRefById(stage));
    for (const [i, label] of [ui.lbRank3, ui.lbRank2, ui.lbRank1].entries()) {
      label.text = `${thresholds[i] ?? ''}`;
      this.tiers[i]!.gray = true;
    }
    ui.imgBG.skin = PathUtil.getDressBackgroundPath(DressProxy.re.getBackgroundId());
    DressHelper.putModelWithClothes(ui.boxAvatar, clothes, () => {
      this.setFemaleBg(clothes, ui.getChildIndex(ui.boxEffect));
    });
  }

  private showWord(): void {
    const { txtWord, imgWordBG, boxStars } = this.ui;
    txtWord.html = Markup.ours(DressUtil.getLevelRatedWord(this.star));
    imgWordBG.visible = false;
    boxStars.visible = this.star > 0;
    for (const star of this.stars) star.alpha = LOST_STAR_ALPHA;
  }

  private get files(): string[] {
    const { star } = this;
    const glows = star > 0 ? [GLOWS[star - 1]!, SHINES[star - 1]!] : [];
    return [
      BUBBLE_LIGHT_ANIMATION,
      GATHERING_ANIMATION,
      WATER,
      ...glows,
      ...FLOWERS.slice(0, star).map(([path]) => path),
    ];
  }

  private load(): void {
    if (this.isLoading || this.phase !== Phase.Loading) return;
    this.isLoading = true;
    ResLoading.it.show();
    // Register the files with the view, so that they are released even if they load after it has closed.
    AutoAssetMgr.it.addViewAtlas(this.files, this.ui, this.mediatorName);
    loader.load(this.files, { type: 'ani' }, (isComplete: boolean) => {
      this.isLoading = false;
      if (this.ui.destroyed) return;
      if (isComplete) this.start();
      else if (this.tries++ < RETRIES) this.load();
      else {
        ResLoading.it.hide();
        this.showScore(false);
      }
    });
  }

  private start(): void {
    ResLoading.it.hide();
    this.phase = Phase.Playing;
    const { scoreInfo } = this.args[1];
    if (scoreInfo.length === 0) this.gather();
    else this.bubbles = showScoreBubbles(this, scoreBubblesOf(this.ui), scoreInfo, () => this.turnIntoLights());
  }

  private turnIntoLights(): void {
    if (this.phase !== Phase.Playing) return;
    const { bubbles } = this;
    let left = bubbles.length;
    this.bubbles = [];
    for (const bubble of bubbles) {
      this.play(BUBBLE_LIGHT_ANIMATION, this.ui.boxBar, bubble, () => {
        if (--left === 0) this.gather();
      }).scale(2);
      bubble.destroy();
    }
  }

  private gather(): void {
    this.play(GATHERING_ANIMATION, this.ui.boxBar, TREE_CROWN, () => {
      if (this.star > 0) this.bloom();
      else this.wither();
    }).blend = 'lighter';
  }

  private bloom(): void {
    const { star, ui } = this;
    this.play(WATER, ui.boxWater, { x: 375, y: 560 });
    for (let k = 1; k <= star; k++) clock.once(FLOWER_MS * k, this, this.openFlower, [k - 1], false);
    this.play(GLOWS[star - 1]!, ui.boxBar, TREE_CROWN, () => {
      this.shine();
      this.showScore(true);
    }).blend = 'lighter';
  }

  private openFlower(index: number): void {
    if (this.open.has(index)) return;
    const [path, at] = FLOWERS[index]!;
    this.open.add(index);
    addScoreAnimation(path, this.ui.boxBar, at).play(0, false);
    const star = this.stars[index]!;
    star.alpha = 1;
    star.sway.from({ scaleX: 2, scaleY: 2 }, TIER_MS, ease.backOut);
    clock.once(TIER_MS, this.tiers[index]!, () => {
      this.tiers[index]!.gray = false;
    });
  }

  private shine(): void {
    const shine = addScoreAnimation(SHINES[this.star - 1]!, this.ui.boxBar, TREE_CROWN);
    shine.blend = 'lighter';
    shine.play(0, true);
  }

  private wither(): void {
    const { ui } = this;
    ui.imgTree.visible = false;
    const params = EffectParams.create('dress/score/fail/pf', { x: 113, y: 409 }, '', false, false);
    EffectHelper.playSpine(params, ui.boxBar, () => {
      if (this.phase === Phase.Playing) this.showScore(true);
    });
  }

  /**
   * Plays an animation once, then removes it and calls `ended`. If the player skips the animation, `ended` isn't
   * called.
   */
  private play(path: string, parent: Node, at: XY, ended?: () => void): Animation {
    const animation = addScoreAnimation(path, parent, at);
    this.effects.push(animation);
    animation.once('complete', this, () => {
      animation.destroy();
      if (this.phase === Phase.Playing) ended?.();
    });
    animation.play(0, false);
    return animation;
  }

  private skip(): void {
    if (this.phase === Phase.Scoring) this.showAllScore();
    if (this.phase !== Phase.Playing) return;
    for (const node of [...this.bubbles, ...this.effects]) {
      clearTweens(node);
      if (!node.destroyed) node.destroy();
    }
    if (this.star > 0) {
      for (let index = 0; index < this.star; index++) this.openFlower(index);
      this.shine();
    } else if (this.ui.imgTree.visible) this.wither();
    this.showScore(false);
  }

  private showScore(isSlow: boolean): void {
    const { viewDetail, btnNext } = this.ui;
    this.phase = Phase.Scoring;
    btnNext.disabled = true;
    viewDetail.setData(this.args[1], () => this.onShowScoreEnd());
    if (this.star === 2) MusicManager.ins().playSound('15jiesuan2xing');
    if (this.star === 3) MusicManager.ins().playSound('16jiesuan3xing');
    if (isSlow) tween(viewDetail, { alpha: 1 }, FADE_MS, { done: () => viewDetail.showScoreAnimation() });
    else this.showAllScore();
  }

  private showAllScore(): void {
    const { viewDetail } = this.ui;
    clearTweens(viewDetail);
    viewDetail.alpha = 1;
    viewDetail.showAllScore();
  }

  private onShowScoreEnd(): void {
    const { imgWordBG } = this.ui;
    const rewards = this.args[2] ?? [];
    imgWordBG.visible = DressUtil.getLevelRatedWord(this.star) !== '';
    imgWordBG.sway.from({ scaleX: 0 }, WORD_MS, ease.backOut);
    this.phase = Phase.Ended;
    this.ui.btnNext.disabled = false;
    this.ui.boxUI.visible = true;
    this.showWanted();
    if (rewards.length > 0) UIHelper.showRewardView(ItemUtils.server2itemList(rewards));
  }

  /** After a lost contest, shows the styles and occasions that the contest asked for. */
  private showWanted(): void {
    const { boxWanted, lbWanted } = this.ui;
    const { suggestStyleRefIds, suggestLabelRefIds } = ClothingStageRefMgr.it.getClothingStageRefById(this.args[0]);
    const wanted = [...DressUtil.getStyleRefById(suggestStyleRefIds), ...DressUtil.getLabelRefById(suggestLabelRefIds)];
    lbWanted.text = wanted.map(({ name }) => name).join(' ');
    boxWanted.visible = this.star === 0 && wanted.length > 0;
  }

  private openShop(): void {
    const better = DressUtil.getBestBuy(this.args[0]);
    this.closeWithResult();
    ShopProxy.re.openShopViewById(eShopId.ClothesShop, null, better?.refId);
  }

  private closeWithResult(): void {
    const closed = this.args[3];
    const isWon = this.star > 0;
    this.destroy();
    closed?.(isWon);
  }

  protected override onClose(): void {
    const music = MusicManager.ins();
    if (this.phase === Phase.Loading) ResLoading.it.hide();
    music.stopMusic();
    music.playMusicById(eBackgroundMusic.Building);
    ViewMgr.it.popByName('DressMainView');
    void MainlineProxy.re.requestSceneInfo();
  }
}
