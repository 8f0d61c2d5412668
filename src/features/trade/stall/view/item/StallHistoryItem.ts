import { GlobalData } from '#data/player/GlobalData';
import { markup } from '#engine/text/markup';
import { Language, type TextKey } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { MathUtil } from '#framework/util/MathUtil';
import { PathUtil } from '#framework/util/PathUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { ViewMgr } from '#framework/view/ViewMgr';
import { showRankMedal } from '#kit/cell/showRankMedal';
import { HtmlTextUtil } from '#kit/HtmlTextUtil';
import { pushView } from '#kit/view/tap';
import { CmdKFStallBattleReport, type CmdKFStallEnemyInfo, CmdPlayerPersonalityType } from '#protocol/net';
import { StallHistoryItemUI } from '#ui/stall/item/StallHistoryItem';
import { nameWithServerTag, serverTag } from '../../KFStallMgr';
import { stallName } from '../signs';

const [PERSON, THING] = ['#22a74a', '#ff625e'];

/** Rival who attacked the player's stalls. `place` is the rank by number of attacks. */
interface RankedEnemy {
  readonly enemy: CmdKFStallEnemyInfo;
  readonly place: number;
}

export type AttackHistoryEntry = CmdKFStallBattleReport | RankedEnemy;

interface Other {
  readonly playerId: number;
  readonly serverId: number;
  readonly avatar: number;
}

/** List item of the attack history: the report of an attack, or a rival who attacked the player's stalls. */
export class StallHistoryItem extends StallHistoryItemUI {
  set dataSource(entry: AttackHistoryEntry) {
    const isReport = entry instanceof CmdKFStallBattleReport;
    this.boxEnemy.visible = !isReport;
    this.imgPlace.visible = !isReport;
    this.imgResult.visible = isReport;
    this.lbTime.visible = isReport;
    if (isReport) this.showReport(entry);
    else this.showEnemy(entry);
  }

  private showReport(report: CmdKFStallBattleReport): void {
    const { isKf, isGuild, win, stallRefId, time } = report;
    const wasHers = report.atkPId === GlobalData.player.playerId;
    const [playerId, serverId, avatar, nickname] = wasHers
      ? [report.defPId, report.defSId, report.defAvatar, report.defName]
      : [report.atkPId, report.atkSId, report.atkAvatar, report.atkName];
    const name = HtmlTextUtil.color(`${isKf ? serverTag(serverId) : ''}${nickname}`, PERSON);
    const words = HtmlTextUtil.format(
      Language[reportTextKey(wasHers, report)],
      name,
      HtmlTextUtil.color(stallName(stallRefId), THING),
      HtmlTextUtil.color(formatOutcome(report), THING),
    );
    this.lbDesc.html = markup`${words}`;
    this.imgResult.skin = `ui/kit/icon/${wasHers === win ? 'trophy' : 'rain'}.png`;
    this.lbTime.text = TimerUtils.timeFormat(longToNumber(time));
    const strikesBack = !wasHers && (win || (isKf && !isGuild));
    this.showOpponent({ playerId, serverId, avatar }, isKf, strikesBack);
  }

  private showEnemy({ enemy, place }: RankedEnemy): void {
    showRankMedal(this, place);
    this.lbDesc.html = markup`${HtmlTextUtil.color(nameWithServerTag(enemy), PERSON)}`;
    this.lbGuildName.text = enemy.guildName || Language.p176;
    this.lbCount.text = `${enemy.count}`;
    this.showOpponent(enemy, enemy.isKuaFu, true);
  }

  /** Shows the opponent's avatar, and a button that opens the opponent's teams. Guards get a lantern and no button. */
  private showOpponent({ playerId, serverId, avatar }: Other, isKuaFu: boolean, strikesBack: boolean): void {
    this.vhead.setData([{ type: CmdPlayerPersonalityType.avatar, refId: avatar }]);
    if (playerId <= 0) this.vhead.imgHead.skin = PathUtil.getSystemIcon('lantern');
    this.vhead.leadTo(playerId, serverId);
    this.btnBattle.visible = playerId > 0;
    this.btnBattle.label = strikesBack ? Language.y139 : Language.BtnText.See;
    this.btnBattle.skin = `ui/kit/small${strikesBack ? 'Coral' : 'Green'}.png`;
    this.btnBattle.clickHandler = () => {
      ViewMgr.it.popByName('StallHistoryView');
      pushView(this.btnBattle, 'StallTeamView', [playerId, isKuaFu]);
    };
  }
}

/** Selects the text of an attack report by attacker, result and kind of stall. Returns the text's key in `Language`. */
function reportTextKey(wasHers: boolean, { win, isKf, isGuild }: CmdKFStallBattleReport): TextKey & `c${number}` {
  if (wasHers) return win ? 'c116' : isKf ? 'c118' : 'c117';
  if (win) return isGuild ? 'c115' : 'c114';
  return isKf ? 'c113' : 'c112';
}

/** Formats the coins that the attacker took or, after a lost attack, the health and stars that the stall has left. */
function formatOutcome(report: CmdKFStallBattleReport): string {
  const { win, isGuild, rewardCount, surStars, surHpPercent, decStars, decHpPercent } = report;
  if (win) return MathUtil.brief(longToNumber(rewardCount));
  if (!isGuild) return `${surHpPercent}%`;
  return `${surStars}${Language.c120}${surHpPercent}%(-${decStars}${Language.c120}${decHpPercent}%)`;
}
