import { ItemUtils } from '#data/item/ItemUtils';
import { ease } from '#engine/ease';
import { tween } from '#engine/Tween';
import type { Image } from '#engine/ui/Image';
import type { Label } from '#engine/ui/Label';
import { FightUtil } from '#features/partners/fight/FightUtil';
import { FightProxy } from '#features/story/battle/FightProxy';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { EventHandlers } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { PathUtil } from '#framework/util/PathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { ViewMgr } from '#framework/view/ViewMgr';
import { view } from '#framework/view/view';
import { preloadPictures } from '#kit/assets/preloadPictures';
import { topLayerCentre } from '#kit/reward/flyToCounters';
import { ItemCountChangedFlyItem } from '#kit/tips/ItemCountChangedFlyItem';
import { UIHelper } from '#kit/UIHelper';
import { newFeatureBadge } from '#kit/view/newFeatureBadge';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import type { CmdBargainSelectTrickRspMsg } from '#protocol/net';
import { BargainBattleViewUI } from '#ui/bargain/BargainBattleView';
import { BargainProxy } from '../BargainProxy';
import { BargainRefMgr, type BargainStageRef } from '../BargainRefMgr';
import { gradeForScore, parseGradeThresholds, remainingRounds, scoreBarFill } from '../BargainRules';
import { GRADE_SEALS } from '../seals';
import type { BargainTrickItem } from './item/BargainTrickItem';

const SKIP = eOpenRefId.bargainSkip;
/** Key for the "new" badge on the option to skip the card animations, see `newFeatureBadge`. */
const SKIP_TIP = 'BargainSkip';

/** Width of the score bar in pixels: `start` up to grade C, growing to `start + way` at grade SS. */
const BAR = { start: 124, way: 456 };
const DEAL_MS = 500;
const GAIN = { rise: 100, speed: 1500 };

/** A negotiation: the player plays one card in each round, then faces the boss. */
export class BargainBattleView extends view(BargainBattleViewUI, eOpenRefId.acquisition) {
  private row!: BargainStageRef;
  private thresholds: readonly number[] = [];
  private shownScore = 0;
  private lastTrick = 0;
  /** Releases the preloaded pictures of the cards. Does nothing until pictures have been preloaded. */
  private releasePictures = (): void => {};

  protected override listens(): EventHandlers {
    return {
      [CmdCode.BargainSelectTrick]: this.showTrick,
      [CmdCode.FuncOpenBc]: this.showSkip,
      // Update the displayed power: the player may strengthen partners between two attempts at the boss.
      [NotifyName.FIGHT_ATTR_CHANGE]: this.showPower,
      [NotifyName.DIALOG_CLOSE]: (name) => {
        if (name === 'BargainSelectTrickDialog') this.goOn();
      },
    };
  }

  protected override onInitUI(): void {
    const { tickSkip, btnBoss, btnEnd } = this.ui;
    tickSkip.bind({
      get: () => BargainProxy.re.info?.skip ?? false,
      set: (on) => this.switchSkip(on),
    });
    if (gameHooks.functionClosed(SKIP)) UIHelper.addVipUnlockItem(tickSkip, SKIP);
    for (const card of this.cards) card.on('click', this, () => this.play(card));
    btnBoss.clickHandler = () => this.attack();
    btnEnd.clickHandler = () =>
      UIHelper.showConfirmView(Language.y4, () => submit(btnEnd, () => BargainProxy.re.sendBargainFinish(false)));
    this.isGuideReady = true;
  }

  protected override updateUI(): void {
    const { ui } = this;
    const { info } = BargainProxy.re;
    const row = info && BargainRefMgr.it.getStage(info.stageRefId);
    if (!row) return;
    this.row = row;
    this.thresholds = parseGradeThresholds(BargainRefMgr.it.getScore(row.scoreRefId)!);
    this.shownScore = info.score;
    this.setTitle(StringUtil.format(Language.y2, row.refId));
    ui.imgGround.skin = PathUtil.getBargain(row.bg2);
    ui.lbScore.text = info.score;
    ui.imgBar.width = this.barAt(info.score);
    this.showGrades();
    this.showSkip();
    this.showRound();
  }

  getTrickByIndex = (index: number): BargainTrickItem | undefined => this.cards[index];

  private get cards(): readonly BargainTrickItem[] {
    const { trick1, trick2, trick3, trick4 } = this.ui;
    return [trick1, trick2, trick3, trick4];
  }

  /** Closes this view and the list of deals: the player can't start another deal before finishing this one. */
  protected override onBtnClose(): void {
    ViewMgr.it.popByName('BargainMainView');
    super.onBtnClose();
  }

  private barAt = (score: number): number => BAR.start + BAR.way * scoreBarFill(this.thresholds, score);

  private showGrades(): void {
    const { listGrade } = this.ui;
    const grade = gradeForScore(this.thresholds, this.shownScore);
    listGrade.renderHandler = (cell: { readonly imgGrade: Image; readonly lbLeast: Label }, index: number) => {
      cell.imgGrade.skin = GRADE_SEALS[index]!;
      cell.imgGrade.gray = index >= grade;
      cell.lbLeast.text = this.thresholds[index]!;
    };
    listGrade.array = this.thresholds;
  }

  private updateScore(): void {
    const { ui } = this;
    const score = BargainProxy.re.info?.score ?? this.shownScore;
    const gain = score - this.shownScore;
    const rolling = { score: this.shownScore };
    const before = gradeForScore(this.thresholds, this.shownScore);
    this.shownScore = score;
    const roll = (): void => {
      if (!ui.destroyed) ui.lbScore.text = Math.round(rolling.score);
    };
    tween(rolling, { score }, DEAL_MS, { step: roll });
    tween(ui.imgBar, { width: this.barAt(score) }, DEAL_MS, { replace: true });
    ui.lbScore.sway.from({ scaleX: 1.4, scaleY: 1.4 }, DEAL_MS, ease.backOut);
    this.showGrades();
    const after = gradeForScore(this.thresholds, score);
    if (after > before) ui.listGrade.getCell(after - 1)?.sway.from({ scaleX: 2, scaleY: 2 }, DEAL_MS, ease.backOut);
    this.flyGain(gain);
  }

  private flyGain(gain: number): void {
    const { ui } = this;
    const text = new ItemCountChangedFlyItem();
    text.imgItem.visible = false;
    text.txtValue.text = `${Language.y3}${gain}`;
    text.speed = GAIN.speed;
    text.flyFrom(topLayerCentre(ui), topLayerCentre(ui.imgBar), 0, GAIN.rise);
  }

  private showRound(): void {
    const { ui, row } = this;
    const { info } = BargainProxy.re;
    if (!info) return;
    const left = remainingRounds(row, info);
    ui.tickSkip.refresh();
    ui.boxTrick.visible = left > 0;
    ui.boxBoss.visible = left <= 0;
    if (left > 0) {
      ui.lbRounds.text = left;
      this.showCounterpart();
      this.dealCards(info.trickRefId);
    } else this.showBoss();
  }

  private dealCards(tricks: readonly number[]): void {
    for (const [i, card] of this.cards.entries()) {
      card.update(tricks[i]!);
      card.alpha = 0;
      tween(card, { alpha: 1 }, DEAL_MS, { replace: true });
      card.sway.from({ y: 120, rotation: 8 }, DEAL_MS, ease.backOut, i * 70);
    }
    // Preload the large pictures of the cards: they are shown too briefly to load them when a card is played.
    const shown = BargainProxy.re.info?.skip ? [] : tricks;
    const played = shown.flatMap((trick) => BargainRefMgr.it.getRandom(trick) ?? []);
    this.releasePictures = preloadPictures(played.map(({ bigIcon }) => PathUtil.getTrick(bigIcon)));
  }

  protected override onClose(): void {
    this.releasePictures();
  }

  /**
   * Displays the person who negotiates with the player. The higher the grade so far, the friendlier the picture and the
   * words.
   */
  private showCounterpart(): void {
    const { score, count } = BargainProxy.re.info!;
    const mood = Math.min(Language.bargainWords.length - 1, gradeForScore(this.thresholds, score));
    const words = Language.bargainWords[mood] ?? [];
    const face = BargainRefMgr.it.getFace(this.row, mood);
    this.say(PathUtil.getPaintingLargeBase(face), words[count % words.length] ?? '');
  }

  private showBoss(): void {
    const { ui, row } = this;
    const [boss] = FightProxy.re.getEnemyList(row.bossEnemyGroupRefId);
    const [cost] = ItemUtils.design2itemList(row.bossCost);
    this.say(PathUtil.getPaintingLargeBase(boss?.talentId ?? ''), row.dialog);
    ui.lbBoss.text = boss?.title ?? '';
    ui.lbBossPower.text = MathUtil.brief(boss?.recommendPower ?? 0);
    ui.lbBossScore.text = row.bossScore;
    ui.cost.show(cost ?? null);
    this.showPower();
  }

  private showPower(): void {
    this.ui.lbPower.text = MathUtil.brief(FightUtil.getTotalTalentPower());
  }

  private say(face: string, words: string): void {
    const { imgPerson, lbWords, boxWords } = this.ui;
    const isNew = imgPerson.skin !== face;
    imgPerson.skin = face;
    if (isNew) imgPerson.sway.from({ y: 24, scaleY: 0.97 }, DEAL_MS, ease.backOut);
    lbWords.text = words;
    boxWords.sway.anchorX = 0;
    boxWords.sway.from({ scaleX: 0, scaleY: 0 }, DEAL_MS, ease.backOut);
  }

  private play(card: BargainTrickItem): void {
    const trick = BargainProxy.re.info?.trickRefId[this.cards.indexOf(card)];
    // Ignore taps while the cards are being dealt. Otherwise a double tap on the start button would play a card.
    if (!trick || card.alpha < 0.5) return;
    const { level } = BargainRefMgr.it.getRandom(trick)!;
    const cost = BargainRefMgr.it.getLevel(this.row.refId, level)?.cost;
    if (!ItemUtils.checkAndShowConsumeEnough(cost)) return;
    this.lastTrick = trick;
    void submit(card, () => BargainProxy.re.sendBargainSelectTrick(trick));
  }

  private showTrick(answer: CmdBargainSelectTrickRspMsg): void {
    if (!answer.stageInfo?.skip) {
      ViewMgr.it.push('BargainSelectTrickDialog', [answer, this.lastTrick]);
      return;
    }
    const { share, desc } = BargainRefMgr.it.getRandom(this.lastTrick)!;
    UIHelper.showTips(`${Language.y1}${share}${desc && `、${desc}`}`);
    this.goOn();
  }

  private goOn(): void {
    this.updateScore();
    this.showRound();
    if (this.ui.boxBoss.visible) ViewMgr.it.push('BargainAppearDialog');
  }

  private attack(): void {
    const { btnBoss } = this.ui;
    if (!ItemUtils.checkAndShowConsumeEnough(this.row.bossCost)) return;
    void submit(btnBoss, () => FightProxy.re.asking(() => BargainProxy.re.sendBargainFinish(true)));
  }

  private showSkip(): void {
    const { tickSkip } = this.ui;
    tickSkip.visible = !gameHooks.hideRecharge();
    newFeatureBadge.show(tickSkip, SKIP, SKIP_TIP);
  }

  private async switchSkip(on: boolean): Promise<void> {
    if (!OpenMgr.checkTipsOpen(SKIP)) return;
    const { tickSkip } = this.ui;
    newFeatureBadge.hide(tickSkip, SKIP_TIP);
    await submit(tickSkip, () => BargainProxy.re.sendBargainBargainSkip(on));
    if (!tickSkip.destroyed) tickSkip.refresh();
  }
}
