import type { PointerEvent } from '#engine/Stage';
import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { AppFacade } from '#framework/facade/AppFacade';
import { CmdCode } from '#protocol/codes';
import { StallStateItemUI } from '#ui/stall/item/StallStateItem';
import { StallProxy } from '../../StallProxy';
import { StallTeamRefMgr } from '../../StallRefs';
import { STALL_TEAM_SIZE } from '../../StallRules';

const SLIDE_MS = 200;
const SLIDE_DISTANCE = 120;

/** Shows how many of the player's teams hold a stall. A tap lists the teams. */
export class StallStateItem extends StallStateItemUI {
  constructor() {
    super();
    this.boxSelect.clickHandler = (tap: PointerEvent) => {
      tap.stopPropagation();
      this.toggle();
    };
    // A higher level or VIP level can unlock another team.
    AppFacade.it.listen(this, { [CmdCode.PlayerBc]: this.update });
  }

  update(): void {
    const { holding, canTeam } = StallProxy.re;
    const teams = StallTeamRefMgr.it.getAllRefs();
    this.list.array = teams;
    this.lbNum.text = `${holding.length}/${teams.filter(canTeam).length}`;
    this.imgRed.visible = !this.bg.visible && this.canSend;
  }

  /** Whether the player has a free team and enough free partners for it. */
  private get canSend(): boolean {
    const { getDispatchTalentRefId, hasIdleTeam } = StallProxy.re;
    return hasIdleTeam && TalentProxy.re.getTalentRefIds().length - getDispatchTalentRefId().length >= STALL_TEAM_SIZE;
  }

  private toggle(): void {
    const { bg, imgSelect } = this;
    bg.visible = !bg.visible;
    imgSelect.scaleX = bg.visible ? -1 : 1;
    if (bg.visible) bg.sway.from({ y: SLIDE_DISTANCE }, SLIDE_MS);
    this.update();
  }
}
