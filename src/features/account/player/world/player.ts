import { CmdCode } from '#protocol/codes';
import { type Handlers, Refusal } from '#world/handlers';
import { definePlayerState } from '#world/kit/defineState';
import type { Player } from '#world/Player';
import type { World } from '#world/world';

interface Memory {
  readonly appends: Record<string, string>;
  readonly temp: Record<string, string>;
  noticeSwitch: boolean;
}

/** Maximum length of the JSON with all texts that a client has stored, to limit the size of the saved world. */
const MAX_JSON_LENGTH = 50_000;

const memory = definePlayerState<Memory>('player', () => ({ appends: {}, temp: {}, noticeSwitch: true }));

/** Stores a text for the client. Refuses the text if all texts in `values` together would become too long. */
function storeText(values: Record<string, string>, key: string, value: string): void {
  if (!key || JSON.stringify({ ...values, [key]: value }).length > MAX_JSON_LENGTH)
    throw new Refusal('这条记录存不下了');
  values[key] = value;
}

/** Texts that the client saves on the server by key, such as settings and badges that the player has seen. */
export const savedTextsOf = (player: Player): Record<string, string> => memory(player).appends;

export const requestHandlers: Handlers = {
  [CmdCode.PlayerAppendInfo]: (player) => ({
    appends: Object.entries(memory(player).appends).map(([key, value]) => ({ key, value })),
  }),
  [CmdCode.PlayerAppendInfoSave]: (player, { append }) => {
    storeText(memory(player).appends, append?.key ?? '', append?.value ?? '');
  },
  [CmdCode.PlayerGetTempData]: (player, { dataName }) => {
    const { temp } = memory(player);
    return { data: { dataName, data: Object.hasOwn(temp, dataName) ? temp[dataName] : '' } };
  },
  [CmdCode.PlayerSaveTempData]: (player, { data }) => {
    storeText(memory(player).temp, data?.dataName ?? '', data?.data ?? '');
  },
  [CmdCode.ActivityNoticeSwitch]: (player, { flag }) => {
    memory(player).noticeSwitch = flag;
    return { flag };
  },
};

export function start(world: World): void {
  world.events.on('profile', (player, record) => {
    // Don't show notices about activities after a player's first login.
    record.activityNoticeSwitch = memory(player).noticeSwitch && player.record.offlineTime > 0;
  });
}
