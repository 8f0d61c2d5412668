import { CmdCode } from '#protocol/codes';
import { type Handlers, RESULT, Refusal } from '../handlers';
import { goodsOf, owned, pay } from '../kit/goods';
import { rowsOf } from '../kit/tables';
import type { Player } from '../Player';
import type { World } from '../world';

const constants = new Map(
  rowsOf({ name: 'ConstantRef', columns: { constantRefId: '', value: '' } }).map((row) => [
    row.constantRefId,
    row.value,
  ]),
);

interface Person {
  declaration: string;
  /** What she shows herself with, by kind. */
  readonly worn: Record<number, number>;
}

const person = (player: Player): Person =>
  player.state('person', () => ({ declaration: constants.get('DEFAULT_AUTOGRAPH'), worn: {} }));

const MAX_NAME = 14;
const MAX_DECLARATION = 60;

export const handlers: Handlers = {
  [CmdCode.PlayerRename]: (player, { newNickname }) => {
    const name = newNickname.trim();
    if (!name || name.length > MAX_NAME || /[\p{C}<>]/u.test(name)) throw new Refusal('这个名字不能用');
    if ([...player.world.players.values()].some(({ record }) => record.nickname === name)) {
      throw new Refusal('这个名字已经有人用了');
    }
    if (!pay(player, goodsOf(constants.get('PLAYER_RENAME_COST')))) throw new Refusal('钻石不够', RESULT.notEnough);
    player.record.nickname = name;
    return {};
  },
  [CmdCode.PlayerModifyDeclaration]: (player, { newDeclaration }) => {
    if (newDeclaration.length > MAX_DECLARATION) throw new Refusal('签名太长了');
    person(player).declaration = newDeclaration;
    return {};
  },
  [CmdCode.ChangePlayerPersonality]: (player, { playerPersonality }) => {
    const { type = 0, refId = 0 } = playerPersonality ?? {};
    if (owned(player, refId) < 1) throw new Refusal('还没有得到它');
    person(player).worn[type] = refId;
    return { playerPersonality };
  },
};

export function start(world: World): void {
  world.events.on('profile', (player, record) => {
    const { declaration, worn } = person(player);
    record.declaration = declaration;
    record.playerPersonality = Object.entries(worn).map(([type, refId]) => ({ type: Number(type), refId }));
  });
}
