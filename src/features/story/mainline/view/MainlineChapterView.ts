import { RPMgr } from '#data/redpoint/RPMgr';
import { clock } from '#engine/Clock';
import { Second } from '#framework/constants';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { MainlineAutoFightState, MainlineEventType } from '#framework/enums/mainline';
import { eBackgroundMusic } from '#framework/enums/views';
import { AppFacade } from '#framework/facade/AppFacade';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { numberToChinese } from '#framework/util/NumberFormat';
import { ResultsLagMgr } from '#framework/util/ResultsLagMgr';
import { StringUtil } from '#framework/util/StringUtil';
import { ViewMgr } from '#framework/view/ViewMgr';
import { view } from '#framework/view/view';
import { MusicManager } from '#kit/sound/MusicManager';
import { UIHelper } from '#kit/UIHelper';
import { pushView, submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { MainlineChapterViewUI } from '#ui/mainline/MainlineChapterView';
import { MainLineAutoFightMgr } from '../MainLineAutoFightMgr';
import { MainlineProxy } from '../MainlineProxy';
import { StageRefMgr, type StoryLevel } from '../MainlineRefs';
import { ChapterBanner, hasPendingPopup } from './ChapterBanner';
import { chapterGuidePointers } from './chapterGuidePointers';

const LOOK_MS = Second / 2;
const GLIDE_MS = 500;
const AUTO_MS = 200;
const LIST_FRAMES = 3;
const CELL_WIDTH = 210;
/** Number of levels that fit on the screen side by side. */
const IN_SIGHT = 3;

const { OnGoing, AllFinished } = MainlineAutoFightState;
/** Story view: the list of chapters, and the levels of the selected one. */
export class MainlineChapterView extends view(MainlineChapterViewUI, eOpenRefId.main)<
  readonly [opener: string] | undefined
> {
  /** Reuse this view when it is opened again. Replacing it would close the map of the current level. */
  override readonly goesOn = true;
  private readonly banner = new ChapterBanner(() => this.refresh());
  private hasLookedForBoxes = false;
  private shown = 0;
  /** Id of the player's current level at the time of the last `refresh`. */
  private shownPosition = 0;
  /** Id of the story level that auto-play has opened last. Prevents auto-play from opening a level twice. */
  private autoOpenedLevel = 0;

  protected override listens(): EventHandlers {
    const { MainGetCurrentStage, MainTakePassReward, MainTakePassRewardOneKey } = CmdCode;
    const { MAINLINE_AUTO_FIGHT, MAINLINE_AUTO_FIGHT_UPDATE_STATE } = NotifyName;
    return {
      [MainGetCurrentStage]: () => this.handlePosition(),
      ...onAny([MainTakePassReward, MainTakePassRewardOneKey], () => this.boxesOpened()),
      // Redraw when the player gains renown or a level, because that may unlock the chapter.
      [CmdCode.LevelUpBc]: this.redraw,
      [CmdCode.ItemBc]: (ids) => ids.includes(eCURRENCY_INITIAL_TYPE.RENOWN) && this.redraw(),
      [CmdCode.MainStageCompleteBc]: ({ stageRefId }) => this.banner.completed(stageRefId),
      [NotifyName.MAINLINE_START_LEVEL]: () => this.banner.forget(),
      [NotifyName.MAINLINE_ON_PASS_LEVEL]: ([newChapter]) => this.banner.passed(newChapter),
      ...onAny([MAINLINE_AUTO_FIGHT, MAINLINE_AUTO_FIGHT_UPDATE_STATE], () => {
        this.autoOpenedLevel = 0;
        clock.once(AUTO_MS, this, this.playOn);
      }),
    };
  }

  protected override onInitUI(): void {
    const { listChapter, listLevel, btnMemory, btnOneKey } = this.ui;
    listChapter.selectEnable = true;
    listChapter.selectHandler = (index: number) => this.choose(index + 1, true);
    listLevel.visible = false;
    listLevel.tapHandler = (level) => this.openLevel(level);
    btnMemory.clickHandler = () => pushView(btnMemory, 'MainlineMemoryView');
    btnOneKey.clickHandler = () => this.claimAll();
    ViewMgr.it.addDefaultBg();
    MusicManager.ins().playMusicById(eBackgroundMusic.Mainline);
    clock.once(LOOK_MS, this, this.showAwards);
    this.isGuideReady = true;
  }

  protected override updateUI(): void {
    this.refresh();
  }

  private showAwards(): void {
    const auto = MainLineAutoFightMgr.it;
    if (auto.autoState !== OnGoing && auto.autoState !== AllFinished) auto.showAwardView();
  }

  /** Called when the server sends the player's current level. If the level has changed, selects its chapter. */
  private handlePosition(): void {
    const { re } = MainlineProxy;
    if (this.shownPosition === re.getCurrentRefId() && this.shown !== re.getCurrentChapterId()) this.redraw();
    else this.refresh();
  }

  private refresh(): void {
    const { re } = MainlineProxy;
    const { listChapter } = this.ui;
    this.shownPosition = re.getCurrentRefId();
    const stage = StageRefMgr.it.getStageRefById(this.firstBox() || re.getCurrentRefId());
    if (!stage) return;
    listChapter.array = Array.from({ length: re.getCurrentChapterId() }, (_, i) => i + 1);
    this.choose(stage.chapterRefId, false);
    clock.frameOnce(LIST_FRAMES, this, () => this.moveTo(stage));
    clock.once(AUTO_MS, this, this.playOn);
  }

  /**
   * Id of the first level with an unopened reward box, if `MainTaskDialogView` has opened this view. Returns 0
   * otherwise, and on every call after the first.
   */
  private firstBox(): number {
    const isFirst = !this.hasLookedForBoxes;
    this.hasLookedForBoxes = true;
    if (!isFirst || this.args?.[0] !== 'MainTaskDialogView' || !MainlineProxy.re.hasReward()) return 0;
    return Math.min(...MainlineProxy.re.getUnTakeLevelRewardIds());
  }

  private choose(chapter: number, isTapped: boolean): void {
    const { listChapter, listLevel } = this.ui;
    const { re } = MainlineProxy;
    this.shown = chapter;
    if (!isTapped) listChapter.selectedIndex = chapter - 1;
    listLevel.visible = true;
    listLevel.array = [...(re.getChapterRefsById(chapter) ?? [])];
    this.showClaimAll();
    this.ui.viewTop.titleName.text = StringUtil.format(Language.p542, numberToChinese(chapter));
    if (!isTapped) return;
    const last = listLevel.array.at(-1);
    const now = re.getCurrentChapterRef();
    if (chapter === re.getCurrentChapterId() && now) this.moveTo(now);
    else if (last) listLevel.tweenTo(last.levelId - 1, GLIDE_MS);
  }

  private moveTo({ chapterRefId, levelId }: StoryLevel): void {
    const { listChapter, listLevel } = this.ui;
    listChapter.scrollTo(chapterRefId - 1);
    if (levelId !== IN_SIGHT) listLevel.tweenTo(Math.max(0, levelId - 2), GLIDE_MS);
    else listLevel.scrollBar.tweenTo(((levelId - 0.5) / IN_SIGHT) * (CELL_WIDTH + listLevel.spaceX), GLIDE_MS);
  }

  /** Called when the player has opened reward boxes. If no unopened box is left, selects the current chapter. */
  private boxesOpened(): void {
    if (MainlineProxy.re.hasReward()) this.redraw();
    else this.refresh();
  }

  private redraw(): void {
    const { listChapter, listLevel } = this.ui;
    listChapter.array = [...listChapter.array];
    listLevel.array = [...listLevel.array];
    this.showClaimAll();
  }

  private showClaimAll(): void {
    const { btnOneKey } = this.ui;
    const waits = MainlineProxy.re.hasReward();
    btnOneKey.gray = !waits;
    RPMgr.setIcon(waits, btnOneKey);
  }

  private claimAll(): void {
    if (MainlineProxy.re.hasReward()) {
      void submit(this.ui.btnOneKey, () => MainlineProxy.re.requestMainTakePassRewardOneKey());
    } else UIHelper.showTips(Language.fc10);
  }

  private openLevel(stage: StoryLevel | undefined): void {
    const { re } = MainlineProxy;
    if (!stage) return;
    const { stageRefId, chapterRefId } = stage;
    const now = re.getCurrentRefId();
    const { unlock, ref } = re.chapterUnlock(chapterRefId);
    if (re.isAllFinished()) UIHelper.showTips(Language.p551);
    else if (stageRefId < now) {
      UIHelper.showTips(Language.p552);
      if (chapterRefId === re.getCurrentChapterId()) void re.requestSceneInfo();
    } else if (stageRefId > now) {
      UIHelper.showTips(chapterRefId > re.getCurrentChapterId() ? Language.p553 : Language.p554);
    } else if (!unlock) UIHelper.showTips(StringUtil.format(Language.z28, ref?.identityId ?? 0));
    else if (re.run.isOver) void re.requestSceneInfo();
    else {
      ResultsLagMgr.launch();
      re.run.begin();
      AppFacade.it.eventAll(NotifyName.GuideFirstGotoChapter, stageRefId);
    }
  }

  /** Opens the current level for auto-play, as soon as no other view or dialog is open. Opens each level only once. */
  private playOn(): void {
    const { re } = MainlineProxy;
    const now = re.getCurrentRefId();
    const isDue =
      MainLineAutoFightMgr.it.canAutoFight &&
      this.autoOpenedLevel !== now &&
      re.getLevelType() !== MainlineEventType.CLOTHES &&
      !re.isAllFinished();
    if (!isDue) {
      clock.clear(this, this.playOn);
      return;
    }
    clock.loop(AUTO_MS, this, this.playOn);
    if (ViewMgr.it.getTop() !== this || hasPendingPopup() || this.banner.chapter) return;
    this.autoOpenedLevel = re.run.isOver ? 0 : now;
    this.openLevel(re.getCurrentChapterRef() ?? undefined);
  }

  protected override onClose(): void {
    this.banner.clear();
    ViewMgr.it.popByName('MainlineMapView');
    ViewMgr.it.popByName('MainlineChapterEffect');
    MainlineProxy.re.isChapterEffect = false;
    ResultsLagMgr.settle();
    ViewMgr.it.removeDefaultBg();
    MusicManager.ins().playMusicById(eBackgroundMusic.Building);
  }

  override collectGuideNode(): void {
    const pointers = chapterGuidePointers(this.ui, (chapter) => this.choose(chapter, false));
    for (const [uid, entry] of pointers) this.setGuideUI(uid, entry);
  }
}
