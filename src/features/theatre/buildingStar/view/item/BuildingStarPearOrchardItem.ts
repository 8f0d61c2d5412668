import {
  BuildingStarRestType,
  BuildingStarTheatreMainName,
  BuildingStarTheatreMain as Place,
} from '#framework/enums/troupe';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { countdown, stopCountdown } from '#framework/time/countdown';
import { TimerUtils } from '#framework/util/TimerUtils';
import { pushView } from '#kit/view/tap';
import { BuildingStarPearOrchardItemUI } from '#ui/buildingStar/item/BuildingStarPearOrchardItem';
import { BuildingStarProxy } from '../../BuildingStarProxy';

/** Sign images of the main rooms. All other rooms have no sign and a smaller name plate. */
const SIGNS: Partial<Record<Place, string>> = {
  [Place.BuildingStar2]: 'ui/buildingStar/zxl_31_3.png',
  [Place.BuildingStar5]: 'ui/buildingStar/zxl_31_6.png',
  [Place.BuildingStar6]: 'ui/buildingStar/zxl_31_2.png',
};

const WORDS = {
  [Place.BuildingStar1]: 'x49',
  [Place.BuildingStar2]: 'x50',
  [Place.BuildingStar3]: 'x51',
  [Place.BuildingStar4]: 'x52',
  [Place.BuildingStar5]: 'x93',
  [Place.BuildingStar6]: 'x59',
  [Place.BuildingStar7]: 'x60',
} as const satisfies Record<Place, keyof typeof Language>;

const CLOCK = 'hh:mm:ss';

/** Entrance to a room inside the theatre. */
export class BuildingStarPearOrchardItem extends BuildingStarPearOrchardItemUI {
  private place = Place.BuildingStar1;
  /** Tip that explains why the room is closed; empty if the room is open. */
  private reason = '';

  constructor() {
    super();
    this.on('click', this, this.enter);
  }

  setData(place: Place): void {
    const isSigned = BuildingStarProxy.re.buildingStarAuditionVO.nowSignAuditionId > 0;
    const sign = SIGNS[place];
    this.place = place;
    this.clearTime();
    this.close('');
    this.labName.text = this.labName1.text = Language[BuildingStarTheatreMainName[place]];
    this.boxLock.visible = this.imgSign.visible = sign !== undefined;
    this.boxLock1.visible = !sign;
    if (sign) this.imgSign.skin = sign;
    this.labTimeName.text = Language[WORDS[place]];
    this.labTime.text = '';
    this.theatreBubble.visible = false;
    if (place === Place.BuildingStar2) this.theatreBubble.showSeason();
    if (place === Place.BuildingStar5) {
      this.showAuditionTime();
      if (isSigned) this.close(Language.x97);
      else this.theatreBubble.setData();
    }
    if (place === Place.BuildingStar6 && !isSigned) this.close(Language.x96);
  }

  private close(reason: string): void {
    this.reason = reason;
    this.imgLock.visible = reason !== '';
    this.boxLock.gray = this.imgSign.gray = reason !== '';
  }

  private showAuditionTime(): void {
    const turn = BuildingStarProxy.re.buildingStarMainVO.auditionTurn();
    if (!turn) return;
    if (!turn.isOn) {
      this.labTimeName.text = Language.x94;
      this.close(Language.x95);
    }
    const show = (left: number): void => {
      this.labTime.text = TimerUtils.leftTime(left, CLOCK);
    };
    countdown(this.labTime, turn.at, show, () => this.close(Language.x100));
  }

  /** Stops the countdown of the audition. */
  clearTime(): void {
    stopCountdown(this.labTime);
  }

  private enter(): void {
    const season = BuildingStarProxy.re.buildingStarMainVO;
    const { place } = this;
    const isIdle = place <= Place.BuildingStar4 && !season.isPlaying;
    const reason = this.reason || (isIdle ? season.isRewardTime() : '');
    if (reason) gameHooks.showTips(reason);
    if (reason || isIdle) return;
    const doors: Record<Place, () => void> = {
      [Place.BuildingStar1]: () => pushView(this, 'BuildingStarTangquanDialog', [BuildingStarRestType.RestType1]),
      [Place.BuildingStar2]: () => pushView(this, 'BuildingStarPearOrchardView'),
      [Place.BuildingStar3]: () => pushView(this, 'BuildingStarTangquanDialog', [BuildingStarRestType.RestType2]),
      [Place.BuildingStar4]: () => pushView(this, 'BuildingStarTangquanDialog', [BuildingStarRestType.RestType3]),
      [Place.BuildingStar5]: () => pushView(this, 'BuildingStarPearOrchardAuditionView'),
      [Place.BuildingStar6]: () => pushView(this, 'BuildingStarPearOrchardShowView'),
      [Place.BuildingStar7]: () => pushView(this, 'BuildingStarScriptGagsShowView'),
    };
    doors[place]();
  }
}
