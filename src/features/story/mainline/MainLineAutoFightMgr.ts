import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import { clock } from '#engine/Clock';
import { FightUtil } from '#features/partners/fight/FightUtil';
import { GuideNewProxy } from '#features/town/guide/GuideNewProxy';
import { DressType } from '#features/wardrobe/dress/DressUtil';
import { Second } from '#framework/constants';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { MainlineAutoFightState, MainlineLevelType } from '#framework/enums/mainline';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Language, type TextKey } from '#framework/Language';
import { singleton } from '#framework/singleton';
import { StringUtil } from '#framework/util/StringUtil';
import { ViewMgr } from '#framework/view/ViewMgr';
import { UIHelper } from '#kit/UIHelper';
import { quiet } from './hands';
import { mainlineHooks } from './hooks';
import { MainlineProxy } from './MainlineProxy';
import { type Stage, StageRefMgr, type Step } from './MainlineRefs';
import { stepPrice } from './MainlineRules';

const { OnGoing, Fail, MoneyNotEnough, Guide, Login, Level, AllFinished } = MainlineAutoFightState;
const { DOLLAR } = eCURRENCY_INITIAL_TYPE;

const REST_MS = 3 * Second;

/** What she is told when it stops. */
const TIPS: Partial<Record<MainlineAutoFightState, TextKey>> = {
  [Fail]: 'c47',
  [MoneyNotEnough]: 'c48',
  [Guide]: 'c49',
  [Level]: 'c126',
};

/** Plays the story for her: its state, and the turns that it takes while she looks after her shops. */
export class MainLineAutoFightMgr {
  static get it(): MainLineAutoFightMgr {
    return singleton(this);
  }

  /** Money for the next step. */
  stepPrice = 0;
  /** The level that is played. */
  config: Stage | null = null;
  private isOn = false;
  private state: MainlineAutoFightState = Login;
  private awards: ItemVO[] = [];
  private isActing = false;

  /** At the logout. */
  clear(): void {
    clock.clearAll(this);
    this.stepPrice = 0;
    this.config = null;
    this.isOn = false;
    this.state = Login;
    this.clearAwardList();
  }

  // Switch and state

  get autoFight(): boolean {
    return this.isOn;
  }
  set autoFight(on: boolean) {
    if (on === this.isOn) return;
    this.isOn = on;
    this.clearAwardList();
    AppFacade.it.eventAll(NotifyName.MAINLINE_AUTO_FIGHT);
  }

  get autoState(): MainlineAutoFightState {
    return this.state;
  }
  set autoState(state: MainlineAutoFightState) {
    if (state === this.state) return;
    this.state = state;
    const tip = TIPS[state];
    const { getCurrentChapterId, getCurrentLevelId } = MainlineProxy.re;
    if (this.isOn && tip) {
      gameHooks.showTips(StringUtil.format(Language[tip], getCurrentChapterId(), getCurrentLevelId()));
    }
    if (state !== OnGoing && state !== AllFinished && (this.inMainLineView || this.inDressView)) this.showAwardView();
    this.tellState();
  }

  /** She goes on where it stopped; false when it didn't, or when a step of the guide comes first. */
  goOn(): boolean {
    if (!this.isOn || this.state === OnGoing || this.isGuide) return false;
    this.autoState = OnGoing;
    return true;
  }

  get canAutoFight(): boolean {
    return this.isOn && this.state === OnGoing;
  }

  /** The map plays its level itself. */
  get inMainLineView(): boolean {
    return ViewMgr.it.getMediator('MainlineMapView') !== null;
  }

  /** She dresses for a contest of the story. */
  get inDressView(): boolean {
    return ViewMgr.it.getMediator('DressMainView')?.args[0] === DressType.Level;
  }

  /** It plays while she is elsewhere: nothing of it is shown. */
  get isAway(): boolean {
    return this.canAutoFight && !MainlineProxy.re.isInMainline() && !this.inDressView;
  }

  get isDressEvent(): boolean {
    return this.config?.type === MainlineLevelType.Clothes;
  }

  /** A step of the guide is due that she has to take herself. */
  get isGuide(): boolean {
    return GuideNewProxy.re.getTopGroup()?.getTopGuide()?.getRef().closeAutoFight === 1;
  }

  /** A popup that was opened for the story closes by itself. */
  checkAutoClose = (name: string): boolean => this.canAutoFight && name === MainlineProxy.NAME;

  // The level and its price

  /** The server said where she stands. */
  updateAutoFightRef(): void {
    const before = this.config;
    this.config = MainlineProxy.re.getCurrentChapterRef();
    this.updateStepCost();
    if (this.isTooEarly) {
      this.autoState = Level;
      return;
    }
    if (this.isOn && this.isGuide) this.autoState = Guide;
    if (before && this.config !== before && this.isAway && !MainlineProxy.re.isAllFinished()) {
      this.act(() => MainlineProxy.re.requestMainBeginStage(this.config!.stageRefId));
    }
  }

  /** Her own level is too low for the chapter. */
  private get isTooEarly(): boolean {
    const { unlock, ref } = MainlineProxy.re.chapterUnlock();
    return !unlock && ref !== null;
  }

  findStepRef(step: number): Step | null {
    return this.config && StageRefMgr.it.getStepRefById(this.config.stageRefId, step + 1);
  }

  updateStepCost(): void {
    const step = this.findStepRef(MainlineProxy.re.getCurrentLevelStep());
    if (step) this.stepPrice = stepPrice(step, FightUtil.getTotalTalentPower(), mainlineHooks.priceChange());
  }

  /** Says so when it is not. */
  get isMoneyEnough(): boolean {
    return ItemUtils.checkAndShowConsumeEnoughWithLog([new ItemVO(DOLLAR, this.stepPrice)], null);
  }

  // What it won

  /** Each thing once, by its id; nothing when it won nothing. */
  get awardList(): ItemVO[] | null {
    return this.awards.length > 0 ? [...this.awards].sort((a, b) => a.itemRefId - b.itemRefId) : null;
  }

  updateAwardList(items: readonly ItemVO[]): void {
    ItemUtils.addItem(
      this.awards,
      items.map(({ itemRefId, count }) => new ItemVO(itemRefId, count)),
    );
  }

  clearAwardList(): void {
    this.awards = [];
  }

  showAwardView(): void {
    if (this.awardList) ViewMgr.it.push('MainLineAutoFightAwardView');
  }

  /** Tells what came, and keeps it for the list. */
  gain(items: readonly ItemVO[]): void {
    UIHelper.showTipsItemRewards(items);
    if (this.isAway) this.updateAwardList(items);
  }

  // Turns

  /** One turn while the map is closed. */
  checkEvent(): void {
    // She has reached the level that it waited for.
    if (this.isOn && this.state === Level && !this.isTooEarly) this.autoState = OnGoing;
    if (!this.canAutoFight) return;
    if (MainlineProxy.re.isAllFinished()) this.autoState = AllFinished;
    else if (this.isTooEarly) this.autoState = Level;
    // In the chapter view she sees the levels open, all but the contests.
    else if (this.isAway || (this.isDressEvent && !this.inMainLineView && !this.inDressView)) {
      this.act(() => this.playLevel());
    }
  }

  private async playLevel(): Promise<void> {
    const { re } = MainlineProxy;
    const { run } = re;
    // Whatever comes next, she hasn't been told yet.
    if (run.isOver) return re.requestSceneInfo();
    if (run.stage.type !== MainlineLevelType.Normal) return run.playAtOnce(quiet);
    const isLast = re.isLastStep();
    if (re.getCurrentEvent()) {
      const outcome = await run.meet(quiet);
      if (!outcome) return;
      if (outcome.found) this.gain(outcome.found);
    } else if (!isLast) return this.doForward();
    if (isLast) run.seen();
  }

  private async doForward(): Promise<void> {
    if (this.isMoneyEnough) await MainlineProxy.re.requestForward();
    else this.autoState = MoneyNotEnough;
  }

  /** What the server refused while she watches: the open screen plays on a little later. */
  tryAgain(): void {
    if (this.canAutoFight && !this.isAway) clock.once(REST_MS, this, this.tellState);
  }

  private tellState(): void {
    AppFacade.it.eventAll(NotifyName.MAINLINE_AUTO_FIGHT_UPDATE_STATE);
  }

  /** One thing at a time. What the server refuses is tried again in a later turn. */
  private act(turn: () => Promise<unknown>): void {
    if (this.isActing) return;
    this.isActing = true;
    void turn().finally(() => {
      this.isActing = false;
    });
  }
}
