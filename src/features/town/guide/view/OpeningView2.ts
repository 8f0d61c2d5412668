import { GlobalData } from '#data/player/GlobalData';
import { Animation } from '#engine/ani/Animation';
import { clock } from '#engine/Clock';
import { loader } from '#engine/load/Loader';
import { tween } from '#engine/Tween';
import { EYELID_ANIMATION, OPENING_SCENE_ID, sceneStartFiles } from '#features/story/plot/loadDialogRes';
import { preloadStreet } from '#features/town/mainHall/preloadStreet';
import { fetchLetters } from '#framework/assets/fetchLetters';
import { EventCenter } from '#framework/facade/EventCenter';
import type { EventHandlers } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { ViewMgr } from '#framework/view/ViewMgr';
import { view } from '#framework/view/view';
import { loadView } from '#framework/view/viewSources';
import { ResLoading } from '#kit/loading/ResLoading';
import { MusicManager } from '#kit/sound/MusicManager';
import { UIHelper } from '#kit/UIHelper';
import { LogEvent } from '#platform/log/LogEvent';
import { OpeningViewUI } from '#ui/guide/OpeningView';
import { OPENING_ANIMATION } from '../film';

const CENTRE = { x: 375, y: 666 };
const HEIGHT = 1334;
/** Maximum loading time of the opening animation. After that, the main city opens without it. */
const MAX_LOADING_MS = 10_000;
const WORDS_MS = 400;
/** Label in the animation file at which the text about the old key appears. */
const MIDDLE_LABEL = 'key';

/** Preloads the street and the beginning of the first story scene, which is played on the street. */
const preloadCity = (): void => preloadStreet(sceneStartFiles(OPENING_SCENE_ID));

/**
 * Preloads the next files while the animation plays: the street, the story dialog, and the fonts for all texts up to
 * the first shop.
 */
function preloadNextViews(): void {
  preloadStreet([EYELID_ANIMATION]);
  void loadView('NewPlotDialog', true);
  fetchLetters('雇');
}

const hasText = (label: string): label is keyof typeof Language.film => Object.hasOwn(Language.film, label);

/** Opening animation: the first view of a new player. */
export class OpeningView2 extends view(OpeningViewUI) {
  static override readonly NAME: string = 'OpeningView2';
  private readonly film = new Animation();

  /** Pauses the animation during a reconnect, because a message covers it. */
  protected override listens(): EventHandlers {
    return {
      [NotifyName.START_SOCKET_RECONNECT]: () => this.film.stop(),
      [NotifyName.SOCKET_RECONNECT_SUC]: () => this.film.play(this.film.index, false),
    };
  }

  protected override onInitUI(): void {
    const { ui, film } = this;
    ui.imgWords.alpha = 0;
    ui.imgContinue.clickHandler = () => this.onContinue();
    ui.panel.on('click', this, this.onClickPanel);
    ui.boxContent.addChild(film).pos(CENTRE.x, CENTRE.y);
    ui.boxContent.y = (ui.panel.height - HEIGHT) / 2;
    film.scaleY = ui.panel.height / HEIGHT;
    film.on('label', this, this.showText);
    film.once('complete', this, this.finish);
    LogEvent.plotAniStart1();
    ResLoading.it.show();
    clock.once(MAX_LOADING_MS, this, this.finish);
    film.load(OPENING_ANIMATION, () => this.onLoaded());
  }

  /** Starts the animation when its pictures have been loaded, then preloads the next views. */
  private onLoaded(): void {
    loader.load(this.film.pictures, {}, () => {
      if (this.film.destroyed) return;
      ResLoading.it.hide();
      clock.clear(this, this.finish);
      this.film.play(0, false);
      preloadNextViews();
    });
  }

  private showText(label: string): void {
    if (!hasText(label)) return;
    // Load the first story scene late: if the player skips the animation early, the street must load first.
    if (label === MIDDLE_LABEL) preloadCity();
    const { imgWords, lbWords } = this.ui;
    lbWords.text = Language.film[label];
    imgWords.alpha = 0;
    tween(imgWords, { alpha: 1 }, WORDS_MS);
  }

  onContinue(): void {
    this.leave(this.finish);
  }

  /** Shows the loading indicator before the view closes, because opening the city takes a while on slow phones. */
  private leave(close: () => void): void {
    this.film.stop();
    ResLoading.it.show(0);
    clock.frameOnce(2, this, close);
  }

  finish(): void {
    ViewMgr.it.addDefaultBg();
    this.destroy();
  }

  private onClickPanel(): void {
    UIHelper.showConfirmView(Language.x134, () => this.leave(this.destroy));
  }

  /** Opens the city when the view closes for any reason except logout. */
  protected override finalClose(): void {
    ResLoading.it.hide();
    MusicManager.ins().stopMusic();
    if (GlobalData.isNew) return;
    LogEvent.plotAniCompleted1();
    EventCenter.eventAll(NotifyName.GUIDE_OPENING_VIEW2);
    preloadCity();
    if (!ViewMgr.it.getMediator('MainCityView')) ViewMgr.it.push('MainCityView');
  }
}
