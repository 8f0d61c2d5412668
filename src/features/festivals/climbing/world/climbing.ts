import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import { type Handlers, Refusal } from '#world/handlers';
import { activity } from '#world/kit/activity/activity';
import { enemyTeam, fightBattle } from '#world/kit/battles';
import { grant, resolveGoods } from '#world/kit/goods';
import { climbingRef } from '../tables';

const tower = activity(CmdEnumActivityType.Climbing, { taken: (): { floors: number[] } => ({ floors: [] }) });

export const requestHandlers: Handlers = {
  [CmdCode.ClimbingInfo]: tower.always((_, __, { taken }) => ({ rewardIds: taken.floors })),
  [CmdCode.Climbing]: tower.play((player, { refId }, { rows, taken }) => {
    const { floors } = taken;
    const floor = rows(climbingRef).find((row) => row.refId === refId);
    if (!floor || refId !== (floors.at(-1) ?? 0) + 1) throw new Refusal('要一层一层往上走');
    const result = floor.monsterRefId > 0 ? fightBattle(player, enemyTeam(floor.monsterRefId)) : undefined;
    if (result && !result.isVictory) return { result };
    floors.push(refId);
    return { ...(result && { result }), reward: grant(player, resolveGoods(floor.reward)) };
  }),
};
