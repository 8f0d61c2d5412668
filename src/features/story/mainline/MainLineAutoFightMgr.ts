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
import { autoPlayDecisions } from './hands';
import { mainlineHooks } from './hooks';
import { MainlineProxy } from './MainlineProxy';
import { StageRefMgr, type StoryLevel, type StoryStep } from './MainlineRefs';
import { stepPrice } from './MainlineRules';

const { OnGoing, Fail, MoneyNotEnough, Guide, Login, Level, AllFinished } = MainlineAutoFightState;
const { DOLLAR } = eCURRENCY_INITIAL_TYPE;

const REST_MS = 3 * Second;

/** Tips that explain why auto-play has stopped. */
const TIPS: Partial<Record<MainlineAutoFightState, TextKey>> = {
  [Fail]: 'c47',
  [MoneyNotEnough]: 'c48',
  [Guide]: 'c49',
  [Level]: 'c126',
};

/** Auto-play of the story: steps, events and battles. Continues while the player uses other game features. */
export class MainLineAutoFightMgr {
  static get it(): MainLineAutoFightMgr {
    return singleton(this);
  }

  /** Money that the next step costs. */
  stepPrice = 0;
  /** Level of the story that the player has reached. */
  config: StoryLevel | null = null;
  private isOn = false;
  private state: MainlineAutoFightState = Login;
  private awards: ItemVO[] = [];
  private isActing = false;

  /** Resets auto-play at logout. */
  clear(): void {
    clock.clearAll(this);
    this.stepPrice = 0;
    this.config = null;
    this.isOn = false;
    this.state = Login;
    this.clearAwardList();
  }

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
    this.notifyState();
  }

  /**
   * Resumes auto-play. Returns false if it is off or already running, or if the player has to do a step of the guide
   * first.
   */
  goOn(): boolean {
    if (!this.isOn || this.state === OnGoing || this.isGuide) return false;
    this.autoState = OnGoing;
    return true;
  }

  get canAutoFight(): boolean {
    return this.isOn && this.state === OnGoing;
  }

  /** Whether the story's map is open. `MainlineMapView` then plays the level, not this class. */
  get inMainLineView(): boolean {
    return ViewMgr.it.getMediator('MainlineMapView') !== null;
  }

  /** Whether the player is choosing an outfit for a contest of the story. */
  get inDressView(): boolean {
    return ViewMgr.it.getMediator('DressMainView')?.args[0] === DressType.Level;
  }

  /** Whether auto-play runs in the background, without opening any views. */
  get isAway(): boolean {
    return this.canAutoFight && !MainlineProxy.re.isInMainline() && !this.inDressView;
  }

  get isDressEvent(): boolean {
    return this.config?.type === MainlineLevelType.Clothes;
  }

  /** Whether the guide is at a step that the player must do personally, without auto-play. */
  get isGuide(): boolean {
    return GuideNewProxy.re.getTopGroup()?.getTopGuide()?.getRef().closeAutoFight === 1;
  }

  /** Whether auto-play has to close a popup. `name` is the feature that opened the popup. */
  checkAutoClose = (name: string): boolean => this.canAutoFight && name === MainlineProxy.NAME;

  /** Applies the player's new story position. May pause auto-play, or begin the next level in the background. */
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
      this.runAction(() => MainlineProxy.re.requestMainBeginStage(this.config!.stageRefId));
    }
  }

  /** Whether the player's level is too low for the chapter. */
  private get isTooEarly(): boolean {
    const { unlock, ref } = MainlineProxy.re.chapterUnlock();
    return !unlock && ref !== null;
  }

  findStepRef(step: number): StoryStep | null {
    return this.config && StageRefMgr.it.getStepRefById(this.config.stageRefId, step + 1);
  }

  updateStepCost(): void {
    const step = this.findStepRef(MainlineProxy.re.getCurrentLevelStep());
    if (step) this.stepPrice = stepPrice(step, FightUtil.getTotalTalentPower(), mainlineHooks.priceChange());
  }

  /** Whether the player can pay for the next step. Shows a message if not. */
  get isMoneyEnough(): boolean {
    return ItemUtils.checkAndShowConsumeEnoughWithLog([new ItemVO(DOLLAR, this.stepPrice)], null);
  }

  /** Rewards that auto-play has won so far, merged by item and sorted by id; null if there are none. */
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

  /** Shows received items. If auto-play runs in the background, also adds them to `awardList`. */
  gain(items: readonly ItemVO[]): void {
    UIHelper.showTipsItemRewards(items);
    if (this.isAway) this.updateAwardList(items);
  }

  /** Called every few seconds to continue the story. While a view of the story is open, only plays contests. */
  checkEvent(): void {
    // Continue auto-play if it was waiting for a higher player level, and the player has reached that level.
    if (this.isOn && this.state === Level && !this.isTooEarly) this.autoState = OnGoing;
    if (!this.canAutoFight) return;
    if (MainlineProxy.re.isAllFinished()) this.autoState = AllFinished;
    else if (this.isTooEarly) this.autoState = Level;
    // In the background, play every level. While the chapter view is open, only play contests: the view starts the
    // others.
    else if (this.isAway || (this.isDressEvent && !this.inMainLineView && !this.inDressView)) {
      this.runAction(() => this.playLevel());
    }
  }

  private async playLevel(): Promise<void> {
    const { re } = MainlineProxy;
    const { run } = re;
    // The level is over, but the server's response with the next level is missing, so request it again.
    if (run.isOver) return re.requestSceneInfo();
    if (run.stage.type !== MainlineLevelType.Normal) return run.playAtOnce(autoPlayDecisions);
    const isLast = re.isLastStep();
    if (re.getCurrentEvent()) {
      const outcome = await run.meet(autoPlayDecisions);
      if (!outcome) return;
      if (outcome.found) this.gain(outcome.found);
    } else if (!isLast) return this.doForward();
    if (isLast) run.seen();
  }

  private async doForward(): Promise<void> {
    if (this.isMoneyEnough) await MainlineProxy.re.requestForward();
    else this.autoState = MoneyNotEnough;
  }

  /** Called when the server has refused a request: makes the open view try again after a pause. */
  tryAgain(): void {
    if (this.canAutoFight && !this.isAway) clock.once(REST_MS, this, this.notifyState);
  }

  private notifyState(): void {
    AppFacade.it.eventAll(NotifyName.MAINLINE_AUTO_FIGHT_UPDATE_STATE);
  }

  /** Runs an action of auto-play. Does nothing while an earlier action is still running. */
  private runAction(turn: () => Promise<unknown>): void {
    if (this.isActing) return;
    this.isActing = true;
    void turn().finally(() => {
      this.isActing = false;
    });
  }
}
