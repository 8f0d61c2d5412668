import { GlobalData } from '#data/player/GlobalData';
import { getConstantRefValue } from '#data/ref/constants';
import type { Node } from '#engine/Node';
import { Language } from '#framework/Language';
import { countdown, stopCountdown } from '#framework/time/countdown';
import { MathUtil } from '#framework/util/MathUtil';
import { PathUtil } from '#framework/util/PathUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { UIHelper } from '#kit/UIHelper';
import { pushView } from '#kit/view/tap';
import type { KFStallFreeItemUI } from '#ui/stall/kfItem/KFStallFreeItem';
import type { KFStallGuildItemUI } from '#ui/stall/kfItem/KFStallGuildItem';
import { KFStallMgr, nameWithServerTag } from '../../KFStallMgr';
import type { StallPlace } from '../../KFStallVO';
import { KFStallType } from '../../StallRules';

const [GUARDS, OWN, ENEMY, OTHER] = ['#a36cee', '#3aad32', '#e65858', '#c88455'];
const RANKS: Readonly<Record<number, string>> = { 1: '#e95e53', 2: '#9068c5', 3: '#2b88be' };

type PlaceUI = KFStallFreeItemUI | KFStallGuildItemUI;

/** Shows a place of a night market stall: its holder, income and remaining time, with a button to attack or join. */
export function showStallPlace(ui: PlaceUI, place: StallPlace): void {
  const { stallVo, stallPointVO: point, rank } = place;
  const isGuild = stallVo.type === KFStallType.guild;
  const isHeld = point.playerId > 0;
  ui.lblRank.visible = isGuild;
  ui.lblRank.text = `${rank}`;
  ui.lblRank.color = RANKS[rank] ?? OTHER;
  ui.viewHead.visible = isHeld;
  ui.imgFurniture.visible = !isHeld;
  if (isHeld) {
    ui.viewHead.setData(point.personality);
    ui.viewHead.leadTo(point.playerId, point.serverId);
  } else ui.imgFurniture.skin = PathUtil.getSystemIcon(vacantPlaceIcon(isGuild ? rank : 0));
  ui.imgFlag0.visible = point.isMyEnemy;
  const isOpen = isFreeGuildPlace(place);
  ui.lblName.text = !isHeld ? vacantPlaceLabel(place) : point.isMyStall ? Language.p725 : nameWithServerTag(point);
  ui.lblName.color = !isHeld ? GUARDS : point.isMyStall ? OWN : point.isMyEnemy ? ENEMY : OTHER;
  ui.lblFight.text = isOpen ? '0' : MathUtil.brief(point.getPower());
  ui.proHp.value = point.health;
  ui.lblIncome.text = `${stallVo.getRankIncome(rank)}/${Language.p150}`;
  stopCountdown(ui);
  ui.lblTime.text = '';
  if (point.endTime > TimerUtils.serverTime)
    countdown(ui, point.endTime, (left) => {
      ui.lblTime.text = left > 0 ? TimerUtils.leftTime(left, 'hh:mm:ss') : '';
    });
  ui.btnCheck.visible = point.isMyStall;
  ui.btn.visible = canTakePlace(place);
  ui.btn.label = isOpen ? Language.joinMates : Language.contest;
  ui.btnCheck.clickHandler = () => pushView(ui.btnCheck, 'KFStallMyInfoView', { stallVo });
  ui.btn.clickHandler = () => openStallChallenge(ui, place);
}

/** Icon name for a vacant place at a stall. `rank` only matters at guilds' stalls; pass 0 for other stalls. */
const vacantPlaceIcon = (rank: number): string => {
  const all = getConstantRefValue('KFSTALL_ITEM_IMG').split(',');
  return all[rank] ?? all[0]!;
};

/** Whether a place at a stall of the player's guild is vacant, so that the player can take it without a fight. */
export const isFreeGuildPlace = ({ stallVo, stallPointVO }: StallPlace): boolean =>
  stallVo.isMyGuild && stallPointVO.playerId === 0;

export const vacantPlaceLabel = (place: StallPlace): string =>
  isFreeGuildPlace(place) ? Language.freePlace : Language.c98;

/** Whether the player can attack this place at a night market stall, or join guild members there without a fight. */
export function canTakePlace(place: StallPlace): boolean {
  const { stallVo, stallPointVO: point, rank } = place;
  if (point.isMyStall) return false;
  if (stallVo.type !== KFStallType.guild) return true;
  return stallVo.isMyGuild ? isFreeGuildPlace(place) : rank === 1;
}

/** Opens the view in which the player selects a team for the attack, or shows why no attack is possible. */
export function openStallChallenge(control: Node, place: StallPlace): void {
  const { stallVo, stallPointVO } = place;
  const isGuild = stallVo.type === KFStallType.guild;
  const go = (): void => pushView(control, 'KFStallChallengeView', place);
  if (isGuild && GlobalData.player.guildId <= 0) UIHelper.showTips(Language.p176);
  else if (stallVo.hasMyTeam) UIHelper.showTips(Language.c100);
  else if (!KFStallMgr.it.hasFreeTeam) UIHelper.showTips(Language.c101);
  else if (!isGuild && stallPointVO.isMyGuild) UIHelper.showConfirmView(Language.y212, go);
  else go();
}
