import type { RowOf } from '#data/ref/table';
import { BuildingStarMainName as Door } from '#framework/enums/troupe';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { countdown } from '#framework/time/countdown';
import { TimerUtils } from '#framework/util/TimerUtils';
import { pushView } from '#kit/view/tap';
import { BuildingStarMainNameItemUI } from '#ui/buildingStar/item/BuildingStarMainNameItem';
import { SeasonState } from '../../BuildingStarMainVO';
import { BuildingStarProxy } from '../../BuildingStarProxy';
import type { buildingStarMainRef } from '../../tables';

const OPEN = '#b17443';
const CLOSED = '#565656';

/** Entrance in the theatre's front view. The troupe's entrance also counts down to the start or end of the season. */
export class BuildingStarMainNameItem extends BuildingStarMainNameItemUI {
  private door = 0;
  /** Tip that explains why the entrance is closed; empty if the entrance is open. */
  private reason = '';

  constructor() {
    super();
    this.on('click', this, this.enter);
  }

  setData({ refId, name }: RowOf<typeof buildingStarMainRef>): void {
    this.door = refId;
    this.labName.text = name;
    this.close('');
    this.imgLock.visible = false;
    this.boxTime.visible = false;
    if (refId === Door.BuildingStar1) this.visible = !gameHooks.hideRecharge();
    if (refId === Door.BuildingStar2) this.showSeason();
    if (refId === Door.BuildingStar3) this.close(Language.x90);
    const past = BuildingStarProxy.re.buildingStarRankTopHistoryVO.getSeasonInfos();
    if (refId === Door.BuildingStar4 && past.length === 0) this.close(Language.p4);
  }

  private close(reason: string): void {
    this.reason = reason;
    this.imgBg.gray = reason !== '';
    this.labName.color = reason ? CLOSED : OPEN;
  }

  private showSeason(): void {
    const season = BuildingStarProxy.re.buildingStarMainVO;
    const state = season.openGlobalState();
    if (TimerUtils.serverTime > season.closeTime) {
      this.close(Language.x119);
      this.imgLock.visible = true;
      return;
    }
    this.boxTime.visible = true;
    this.labTime.text = '';
    this.labRankName.text = state === SeasonState.running ? Language.x44 : Language.x43;
    this.imgLock.visible = state === SeasonState.notOpen;
    if (state === SeasonState.running) this.until(season.endTime, Language.x111);
    if (state === SeasonState.notOpen) this.until(season.openTime, Language.p381);
  }

  private until(end: number, words: string): void {
    const show = (left: number): void => {
      this.labTime.text = TimerUtils.leftTime(left) + words;
      this.boxTime.visible = left > 0;
    };
    countdown(this, end, show, () => this.showSeason());
  }

  private enter(): void {
    if (this.reason) gameHooks.showTips(this.reason);
    else if (this.door === Door.BuildingStar1) pushView(this, 'DreamMainNewView');
    else if (this.door === Door.BuildingStar4) pushView(this, 'BuildingStarTheatreStageView');
    else if (BuildingStarProxy.re.buildingStarMainVO.closeTime < TimerUtils.serverTime)
      gameHooks.showTips(Language.x112);
    else pushView(this, 'BuildingStarTheatreMainView');
  }
}
