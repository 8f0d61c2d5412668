import { CmdCode } from '#protocol/codes';
import { type Handlers, Refusal } from '#world/handlers';
import { battleReportOf } from '#world/kit/battles';

export const requestHandlers: Handlers = {
  [CmdCode.BattleReport]: (player, { battleId }) => {
    const result = battleReportOf(player, Number(battleId));
    if (!result) throw new Refusal('这场比试的记录已经散佚了');
    return { result };
  },
};
