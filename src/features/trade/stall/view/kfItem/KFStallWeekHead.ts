import { wornPersonalityId } from '#data/player/PlayerData';
import { guildEmblemPath } from '#features/guilds/guild/GuildMainShowVO';
import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import {
  type CmdKFStallWeekTipsGuild,
  CmdKFStallWeekTipsPlayer,
  CmdKfRankType,
  CmdPlayerPersonalityType,
} from '#protocol/net';
import { KFStallWeekHeadUI } from '#ui/stall/kfItem/KFStallWeekHead';

const [SMALL, WHOLE] = [0.9, 1];

/** Tab that selects the ranking of players or of guilds. Shows last week's best player or guild. */
export class KFStallWeekHead extends KFStallWeekHeadUI {
  set dataSource(best: CmdKFStallWeekTipsPlayer | CmdKFStallWeekTipsGuild | null) {
    const isPlayer = best instanceof CmdKFStallWeekTipsPlayer;
    this.labName.text = (isPlayer ? best.playerName : best?.guildName) ?? '';
    this.imgHead.skin = isPlayer
      ? PathUtil.getHeadImgUrl(wornPersonalityId(best.playerPersonality, CmdPlayerPersonalityType.avatar))
      : guildEmblemPath(best?.badgeRefId ?? 0);
  }

  set rankType(type: CmdKfRankType) {
    const isPlayers = type === CmdKfRankType.kfStallLastRank;
    this.imgIcon.skin = PathUtil.getSystemIcon(isPlayers ? 'crown' : 'guild');
    this.labTitle.text = isPlayers ? Language.stallBest : Language.p48;
  }

  set select(on: boolean) {
    this.radioSelect.visible = on;
    this.scale(on ? WHOLE : SMALL);
  }
}
