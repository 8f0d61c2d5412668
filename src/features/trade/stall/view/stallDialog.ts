import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import { isOwnGuild } from '#data/player/isOwnGuild';
import { getConstantRefNumber, getConstantRefValue } from '#data/ref/constants';
import { FightUtil } from '#features/partners/fight/FightUtil';
import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { Second } from '#framework/constants';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { UIHelper } from '#kit/UIHelper';
import { confirmAction } from '#kit/view/ask';
import { pushView, submit } from '#kit/view/tap';
import type { CmdStallPageInfo } from '#protocol/net';
import type { StallDetailsViewUI } from '#ui/stall/StallDetailsView';
import type { StallBattleInfoVO } from '../StallBattleInfoVO';
import { StallProxy } from '../StallProxy';
import { bestTeam, STALL_TEAM_SIZE } from '../StallRules';

/** Controls that the dialogs of the streets and of the night market have in common. */
type StallDialogUI = StallDetailsViewUI;

export const powerLabel = (label: string, power: number): string => `${label.trim()}:${MathUtil.brief(power)}`;

/** Whether another member of the player's guild holds the stall. False for the player's own stalls. */
export function isHeldByGuildMate({ playerId, guildId }: CmdStallPageInfo): boolean {
  return isOwnGuild(guildId) && playerId !== GlobalData.player.playerId;
}

/** Lets the player select a team and attack a stall. Asks for confirmation if a guild member has taken the stall. */
export class AttackTeamPicker {
  private chosen: readonly number[] = [];

  constructor(
    private readonly ui: StallDialogUI,
    attack: (team: readonly number[]) => Promise<unknown>,
    cost: string,
    hasMateCome: () => boolean,
  ) {
    const { listTalent, btnOnceBattle, btnStart } = ui;
    const price = ItemUtils.design2itemList(getConstantRefValue(cost));
    listTalent.tapHandler = () =>
      pushView(listTalent, 'StallDispatchDialog', [this.chosen, (team) => this.choose(team)]);
    btnOnceBattle.clickHandler = () =>
      this.choose(bestTeam(TalentProxy.re.talentInfoVOs, StallProxy.re.getDispatchTalentRefId()));
    btnStart.clickHandler = async (tap) => {
      if (this.chosen.length < STALL_TEAM_SIZE) UIHelper.showTips(Language.p718);
      else if (!ItemUtils.checkAndShowConsumeEnoughWithLog(price, tap)) return;
      else if (!hasMateCome() || (await confirmAction(Language.y212))) void submit(btnStart, () => attack(this.chosen));
    };
    ui.cost.show(price[0] ?? null);
    this.choose([]);
  }

  private choose(team: readonly number[]): void {
    this.chosen = team.filter((id) => id > 0).sort((a, b) => b - a);
    this.ui.listTalent.array = Array.from({ length: STALL_TEAM_SIZE }, (_, i) => ({ id: this.chosen[i] ?? 0 }));
    const power = this.chosen.reduce((sum, id) => sum + FightUtil.getTalentPower(id), 0);
    this.ui.lbMyPower.text = powerLabel(Language.p411, power);
  }
}

/** Minimum time before the player can share a stall in the guild chat again. */
const SHARE_PAUSE = 5 * Second;

/** Binds the button that shares a stall in the guild chat. */
export function bindStallShare(ui: StallDialogUI, stallId: number): void {
  const { imgSendGuild } = ui;
  let last = 0;
  imgSendGuild.clickHandler = async () => {
    if (GlobalData.player.guildId <= 0) {
      UIHelper.showTips(Language.p176);
      return;
    }
    if (TimerUtils.serverTime - last < SHARE_PAUSE) return;
    if (!(await submit(imgSendGuild, () => StallProxy.re.sendCmdStallGuildReqMsg(stallId)))) return;
    last = TimerUtils.serverTime;
    UIHelper.showTips(Language.y129);
  };
}

/** Payment type for extending a team's time at a stall with diamonds. */
export const EXTEND_BY_DIAMONDS = 1;
const [MANY, FEW] = ['#3cb560', '#ff625a'];
/** Maximum number of times that the player can pay diamonds to extend a team's time at a stall. */
export const maxExtensions = (): number => getConstantRefNumber('stallOvertime1BuyMax');

/** Shows how often the player can still extend the team's time at the stall, and the price of an extension. */
export function showExtensions(ui: StallDialogUI, team: StallBattleInfoVO | undefined): void {
  const most = maxExtensions();
  const left = most - (team?.diamondDelayCount ?? most);
  const [price] = ItemUtils.design2itemList(getConstantRefValue('stallOvertime1Consume'));
  ui.lbDiamondCount.text = `${left}/${most}`;
  ui.lbDiamondCount.color = left >= most ? MANY : FEW;
  ui.imgDiamondDelayCost.skin = price?.getItemIcon() ?? '';
  ui.lbDiamondCostCount.text = price ? MathUtil.brief(price.count) : '';
}
