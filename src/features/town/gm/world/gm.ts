import { CmdCode } from '#protocol/codes';
import { MINUTE } from '#world/Clock';
import { type Handlers, Refusal } from '#world/handlers';
import { type Goods, grant } from '#world/kit/goods';
import type { Player } from '#world/Player';

/** Game master commands by lower-case name. Their arguments are numbers. */
const commands: Record<string, (player: Player, ...args: number[]) => void> = {
  additem: (player, id = 0, count = 1) => grant(player, [{ id, count } satisfies Goods]),
  addtime: (player, minutes = 0) => player.world.later(Math.max(0, minutes) * MINUTE),
};

export const requestHandlers: Handlers = {
  [CmdCode.GmCommand]: (player, { command, arg }) => {
    const name = command.toLowerCase();
    const args = arg.map(Number);
    if (!player.world.options.gm || player.connection?.isForwarded) throw new Refusal('这个区服不接受管理命令');
    if (!Object.hasOwn(commands, name) || !args.every(Number.isSafeInteger))
      throw new Refusal(`没有这个命令：${command}`);
    commands[name]!(player, ...args);
  },
};
