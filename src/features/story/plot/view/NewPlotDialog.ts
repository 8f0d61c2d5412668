import { GlobalData } from '#data/player/GlobalData';
import { PlayerProxy } from '#data/player/PlayerProxy';
import { clock } from '#engine/Clock';
import { loader } from '#engine/load/Loader';
import type { Node } from '#engine/Node';
import { MainLineAutoFightMgr } from '#features/story/mainline/MainLineAutoFightMgr';
import { DressHelper } from '#features/wardrobe/dress/DressHelper';
import { DressProxy } from '#features/wardrobe/dress/DressProxy';
import { AutoAssetMgr } from '#framework/assets/AutoAssetMgr';
import { ViewEffectType } from '#framework/enums/views';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { UserLocalStore } from '#framework/util/UserLocalStore';
import { ViewMgr } from '#framework/view/ViewMgr';
import { view } from '#framework/view/view';
import { LockManager } from '#kit/input/EmptyDialog';
import { MusicManager } from '#kit/sound/MusicManager';
import { UIHelper } from '#kit/UIHelper';
import { pushView, submit } from '#kit/view/tap';
import { NewPlotDialogUI } from '#ui/plot/NewPlotDialog';
import { DialogueRefMgr } from '../DialogueRefMgr';
import { OPENING_SCENE_ID } from '../loadDialogRes';
import { parseMove } from '../moves';
import type { PlotArgs } from '../PlotArgs';
import { PlotCache } from '../PlotCache';
import { PlotSoundCache } from '../PlotSoundCache';
import { notifyPlotEnd, PlotUtil } from '../PlotUtil';
import type { DialogueRow } from '../tables';
import { heroineClothes } from './PlotFigure';
import { isShoutedLine, PlotItem, type PlotSceneContext, SHOUT_FRAME } from './PlotItem';

const AUTO_SKIP_MS = 1000;
/** Time for which taps are ignored after a scene, so that a tap on the last line doesn't also hit the view below. */
const LOCK_MS = 500;

/** Plays a scene of the story, line by line. */
export class NewPlotDialog extends view(NewPlotDialogUI)<PlotArgs> {
  static readonly STATUS_START = 1;
  static readonly STATUS_SKIP = 2;
  static readonly STATUS_FINISH = 3;

  override readonly goesOn = true;
  protected override _pushEffectType = ViewEffectType.leftWipe;
  protected override _popEffectType = ViewEffectType.rightWipe;

  /** Scene that is playing. Another scene can replace it while the view stays open. */
  private playing: PlotArgs | null = null;
  private scene!: PlotSceneContext;
  private item: PlotItem | null = null;
  private row!: DialogueRow;
  /** Ids of the dialogue lines that were already shown. A repeated line ends the scene. */
  private readonly shown = new Set<number>();
  private read: DialogueRow[] = [];
  private isAuto = UserLocalStore.getDialogAutoPlay();
  private isSkipped = false;

  protected override onInitUI(): void {
    const { imgSkip, imgReview, boxAuto } = this.ui;
    imgSkip.on('click', this, this.skip);
    imgReview.on('click', this, this.review);
    boxAuto.on('click', this, this.toggleAuto);
  }

  /** Starts the scene in `args`. */
  protected override updateUI(): void {
    const { args, playing } = this;
    if (playing) this.clear();
    this.playing = args;
    this.isSkipped = false;
    this.row = DialogueRefMgr.it.getDialogueRefById(args.dialogueId)!;
    this.scene = { cache: new PlotCache(), sounds: new PlotSoundCache(), chosen: args.selectOptionCallback };
    this.showAuto();
    this.ui.imgReview.visible = false;
    this.record(NewPlotDialog.STATUS_START);
    MusicManager.ins().stopMusic(false);
    void this.preload(args);
    void this.showPlot();
    // During auto-play of the story, skip the whole scene, because a choice would stop auto-play.
    if (args.isAutoSkip && MainLineAutoFightMgr.it.canAutoFight) clock.once(AUTO_SKIP_MS, this, this.skipAll);
    if (playing) notifyPlotEnd(playing, false);
  }

  // Dialogue lines

  private async showPlot(): Promise<void> {
    const { row, item: old } = this;
    const item = new PlotItem(row, this.scene);
    const [kind] = parseMove(row.bgInMove);
    this.item = item;
    this.shown.add(row.dialogueId);
    item.autoPlay(this.isAuto);
    item.fill(this.ui.spItem);
    if (kind === 2 || kind === 3) void old?.showBackgroundExit(kind).then(() => old.destroy());
    else old?.destroy();
    await item.showBackgroundEnter(kind);
    if (this.item !== item) return;
    const next = await item.play();
    if (this.item === item) this.showNextPlot(next);
  }

  private showNextPlot(next: number): void {
    const row = DialogueRefMgr.it.getDialogueRefById(next);
    this.read.push(this.row);
    if (!row || row.dialogueGroupId !== this.args.groupId || this.shown.has(next)) {
      this.record(NewPlotDialog.STATUS_FINISH);
      this.destroy();
      return;
    }
    this.row = row;
    this.ui.imgReview.visible = true;
    void this.showPlot();
  }

  /**
   * Preloads the scene's files one after another, so that a long scene doesn't block the loader. The pictures are
   * released when the view closes.
   */
  private async preload({ groupId }: PlotArgs): Promise<void> {
    const { ui } = this;
    let isDressed = false;
    for (const row of PlotUtil.getGroudIdDialogueRef(groupId)) {
      if (ui.destroyed) return;
      if (row.bg) await fetchPicture(PathUtil.getBgJpg(row.bg), ui);
      if (row.iconType === 1 && row.icon) await fetchPicture(PathUtil.getPaintingLargeBase(row.icon), ui);
      if (isShoutedLine(row)) await fetchPicture(SHOUT_FRAME, ui);
      if (row.iconType === 2 && !isDressed) {
        isDressed = true;
        await new Promise<void>((done) => DressHelper.loadClothesList(heroineClothes(row), done));
      }
    }
  }

  // Buttons

  /** Skips to the next choice, or to the end of the scene if there is none. */
  private skip(): void {
    if (isChoice(this.row)) {
      UIHelper.showTips(Language.c131);
      return;
    }
    const choice = this.nextChoice();
    if (choice) this.showNextPlot(choice.dialogueId);
    else this.skipAll();
  }

  private skipAll(): void {
    this.isSkipped = true;
    this.record(NewPlotDialog.STATUS_SKIP, this.ui.imgSkip);
    this.destroy();
  }

  private nextChoice(): DialogueRow | null {
    const passed = new Set<DialogueRow>();
    let row: DialogueRow | null = this.row;
    while (row && !passed.has(row)) {
      if (isChoice(row)) return row;
      passed.add(row);
      row = DialogueRefMgr.it.getDialogueRefById(row.next);
    }
    return null;
  }

  private toggleAuto(): void {
    this.isAuto = !this.isAuto;
    this.item?.autoPlay(this.isAuto);
    this.showAuto();
    UserLocalStore.setDialogAutoPlay(this.isAuto);
  }

  private showAuto(): void {
    this.ui.boxAuto1.visible = !this.isAuto;
    this.ui.boxAuto2.visible = this.isAuto;
  }

  private review(): void {
    this.item?.autoPlay(false);
    pushView(this.ui.imgReview, 'PlotReviewDialog', [this.read, () => this.item?.autoPlay(this.isAuto)]);
  }

  protected override onBtnClose(): void {
    this.record(NewPlotDialog.STATUS_SKIP, this.ui.btnBack);
    super.onBtnClose();
  }

  private record(status: number, control?: Node): void {
    const { groupId, stageRefId, backSee } = this.args;
    const place = { dialogGroupId: groupId, dialogueRefId: this.row.dialogueId, stageRefId };
    const send = () => PlayerProxy.re.sendSectionRecordReqMsg({ status, ...place, autoPlay: this.isAuto, backSee });
    if (control) void submit(control, send);
    else void send();
  }

  // Closing

  /** During the closing animation, keeps the last line visible, but ignores taps on the line. */
  override destroy(): void {
    if (this.item) this.item.mouseEnabled = false;
    this.item = null;
    super.destroy();
  }

  /** Releases what the scene used: lines, models, sounds and timers. */
  private clear(): void {
    clock.clearAll(this);
    this.item = null;
    this.ui.spItem.destroyChildren();
    this.scene.cache.dispose();
    this.scene.sounds.dispose();
    this.shown.clear();
    this.read = [];
    DressProxy.re.storyClothes = [];
  }

  protected override onClose(): void {
    this.clear();
  }

  protected override finalClose(): void {
    const { args } = this;
    // `isNew` is true after a logout. Then don't start music, open the city or continue the story.
    if (!GlobalData.isNew) {
      MusicManager.ins().stopMusic(false);
      MusicManager.ins().playMusicById(args.upperMusicById);
      LockManager.it.lockTime(LOCK_MS);
      if (args.groupId === OPENING_SCENE_ID && !ViewMgr.it.getMediator('MainCityView')) ViewMgr.it.push('MainCityView');
      notifyPlotEnd(args, this.isSkipped);
    }
    EventCenter.eventAll(NotifyName.DIALOG_CLOSE, NewPlotDialog.NAME);
  }
}

const isChoice = ({ optionCountList }: DialogueRow): boolean => optionCountList?.length > 0;

function fetchPicture(path: string, user: Node): Promise<void> {
  AutoAssetMgr.it.trackingAssetImg(path, user);
  return new Promise((done) => loader.loadTexture(path, () => done()));
}
