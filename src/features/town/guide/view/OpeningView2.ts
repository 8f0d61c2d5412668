import { GlobalData } from '#data/player/GlobalData';
import { Animation } from '#engine/ani/Animation';
import { clock } from '#engine/Clock';
import { loader } from '#engine/load/Loader';
import { tween } from '#engine/Tween';
import { EYES, filesOfFirstLine, OPENING_STORY } from '#features/story/plot/loadDialogRes';
import { fetchStreet } from '#features/town/mainHall/fetchStreet';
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
import { FILM } from '../film';

const CENTRE = { x: 375, y: 666 };
const HEIGHT = 1334;
/** Longer than this nobody waits for a film. */
const PATIENCE_MS = 10_000;
const WORDS_MS = 400;
/** The words in its middle. */
const HALFWAY = 'key';

/** With the beginning of the scene that she sees there first. */
const fetchCity = (): void => fetchStreet(filesOfFirstLine(OPENING_STORY));

/** While it plays, the line has nothing else to do: the street, the story there, and the letters up to her first shop. */
function fetchNext(): void {
  fetchStreet([EYES]);
  void loadView('NewPlotDialog', true);
  fetchLetters('雇');
}

const isWord = (label: string): label is keyof typeof Language.film => Object.hasOwn(Language.film, label);

/** How she came to town: the first thing that a new player sees. */
export class OpeningView2 extends view(OpeningViewUI) {
  static override readonly NAME: string = 'OpeningView2';
  private readonly film = new Animation();

  /** Behind the word of the lost line nobody sees it. */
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
    film.on('label', this, this.say);
    film.once('complete', this, this.finish);
    LogEvent.plotAniStart1();
    ResLoading.it.show();
    clock.once(PATIENCE_MS, this, this.finish);
    film.load(FILM, () => this.onLoaded());
  }

  /** Its pictures first: a film that begins without them is none. */
  private onLoaded(): void {
    loader.load(this.film.pictures, {}, () => {
      if (this.film.destroyed) return;
      ResLoading.it.hide();
      clock.clear(this, this.finish);
      this.film.play(0, false);
      fetchNext();
    });
  }

  private say(label: string): void {
    if (!isWord(label)) return;
    // Who skips the film at once waits for nothing but the street.
    if (label === HALFWAY) fetchCity();
    const { imgWords, lbWords } = this.ui;
    lbWords.text = Language.film[label];
    imgWords.alpha = 0;
    tween(imgWords, { alpha: 1 }, WORDS_MS);
  }

  onContinue(): void {
    this.leave(this.finish);
  }

  /** The city takes a slow phone a while: first she sees that her tap was heard. */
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

  /** However it ended, she goes on in the city, unless she left the game. */
  protected override finalClose(): void {
    ResLoading.it.hide();
    MusicManager.ins().stopMusic();
    if (GlobalData.isNew) return;
    LogEvent.plotAniCompleted1();
    EventCenter.eventAll(NotifyName.GUIDE_OPENING_VIEW2);
    fetchCity();
    if (!ViewMgr.it.getMediator('MainCityView')) ViewMgr.it.push('MainCityView');
  }
}
