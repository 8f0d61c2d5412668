import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { EventHandlers } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { CmdPlayerPersonalityType } from '#protocol/net';
import { StallTeamViewUI } from '#ui/stall/StallTeamView';
import type { KFStallEnemyVO } from '../KFStallEnemyVO';
import { nameWithServerTag } from '../KFStallMgr';
import { KFStallProxy } from '../KFStallProxy';

const [ROW_HEIGHT, MAX_ROWS] = [248, 3];

/** Another player's teams, with the stalls that they hold and buttons to attack those stalls. */
export class StallTeamView extends view(StallTeamViewUI, eOpenRefId.stall)<
  readonly [playerId: number, isKuaFu: boolean]
> {
  protected override listens(): EventHandlers {
    return { [CmdCode.KfStallEnemyInfo]: (enemy) => this.show(enemy) };
  }

  protected override updateUI(): void {
    const [playerId, isKuaFu] = this.args;
    // Load the night market's stalls: the attack buttons in the list need their data.
    if (isKuaFu) void KFStallProxy.re.sendKFStallInfo();
    void KFStallProxy.re.sendKFStallEnemyInfo(playerId);
  }

  private show(enemy: KFStallEnemyVO): void {
    const { person, boxContainer, panel } = this.ui;
    const { playerId, serverId, avatar, guildName, vipLevel, count, kuafuTeams, localTeams } = enemy;
    const teams = (this.args[1] ? kuafuTeams : localTeams).filter(({ stallRefId }) => stallRefId > 0);
    person.show({
      playerId,
      serverId,
      name: nameWithServerTag(enemy),
      vipLevel,
      title: guildName,
      state: count > 0 ? StringUtil.format(Language.y143, count) : '',
      personality: [{ type: CmdPlayerPersonalityType.avatar, refId: avatar }],
    });
    boxContainer.height = ROW_HEIGHT * Math.min(MAX_ROWS, Math.max(1, teams.length));
    panel.array = teams;
  }
}
