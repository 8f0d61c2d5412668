import { clock } from '#engine/Clock';
import { GuildProxy } from '#features/guilds/guild/GuildProxy';
import { DressProxy } from '#features/wardrobe/dress/DressProxy';
import { ClothingSuitRefMgr } from '#features/wardrobe/dress/DressRefs';
import { sampleBots } from '#kit/sampleBots';
import { CmdGuildNoctivagantClothingBattleRspMsg, CmdGuildNoctivagantInfo } from '#protocol/net';
import { GuildNoctivagantProxy, hasJoinedPatrol } from './GuildNoctivagantProxy';

const LANTERNS = [501101, 502101, 506101, 508101, 511101];
const PLACES = 30;

/** Puts the player into a guild, and loads the guild's patrol. */
async function loadPatrol(): Promise<void> {
  if (!GuildProxy.re.isMember) await GuildProxy.re.sendGuildApplyReqMsg(0);
  await GuildProxy.re.sendGuildMemberListReqMsg();
  await GuildNoctivagantProxy.re.sendGuildNoctivagantInfo();
}

/** Shows a figure at every position in the street. This is the case that takes the most memory. */
async function fillStreet(): Promise<void> {
  await loadPatrol();
  const { re } = GuildNoctivagantProxy;
  const { names, firstId } = sampleBots;
  const suits = ClothingSuitRefMgr.it.getAllRefs();
  const taken = re.getPlayers().map(({ sort }) => sort);
  const late = re.getPlayers().filter((member) => !hasJoinedPatrol(member));
  const free = Array.from({ length: PLACES }, (_, i) => i + 1).filter((place) => !taken.includes(place));
  const infos = free.map((sort, i) => {
    const { playerId = firstId - 1 - i, playerName = names[i % names.length] } = late[i] ?? {};
    const clothingRefId = [...suits[i % suits.length]!.clothingRefIds];
    return new CmdGuildNoctivagantInfo({ playerId, playerName, sort, clothingRefId, rank: sort, maxScore: 360 });
  });
  clock.once(200, infos, () => re.keep(infos));
}

export const sampleViewArguments = {
  GuildNoctivagantMainView: loadPatrol,
  'GuildNoctivagantMainView:crowd': fillStreet,
  'GuildNoctivagantMainView:joined': async () => {
    await loadPatrol();
    await GuildNoctivagantProxy.re.sendGuildNoctivagantClothingBattle([...DressProxy.re.getDressClothes()]);
  },
  GuildNoctivagantJoinDetailDialog: loadPatrol,
  GuildNoctivagantRewardDialog: loadPatrol,
  GuildNoctivagantDressResultView: () =>
    new CmdGuildNoctivagantClothingBattleRspMsg({
      clothingRefId: LANTERNS,
      scoreInfo: [
        { styleRefId: 1, score: 1180 },
        { styleRefId: 2, score: 940 },
      ],
    }),
};
