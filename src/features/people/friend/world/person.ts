import { CmdCode } from '#protocol/codes';
import { type Handlers, Refusal } from '#world/handlers';
import { constantText } from '#world/kit/constants';
import { definePlayerState } from '#world/kit/defineState';
import { areFriends, hasFriendApplication } from '#world/kit/friends';
import { deduct, resolveGoods } from '#world/kit/goods';
import { isNameTaken, publicProfile, requirePlayer, requireValidName } from '#world/kit/people';
import { requireAllowedText } from '#world/kit/requireAllowedText';
import type { Player } from '#world/Player';
import type { World } from '#world/world';

const person = definePlayerState('person', () => ({ declaration: constantText('DEFAULT_AUTOGRAPH'), renames: 0 }));

export const profileMottoOf = (player: Player): string => person(player).declaration;

const FREE_RENAMES = 1;
const RENAME_COUNT_KEY = '10000000';
const MAX_NAME = 14;
const MAX_DECLARATION = 60;

/** Returns the name without surrounding spaces. Throws a refusal if the name is invalid or already taken. */
export function requireUnusedName(player: Player, text: string, longest: number): string {
  const name = requireValidName(text, longest);
  if (isNameTaken(player.world, name)) throw new Refusal('这个名字已经有人用了');
  return name;
}

/** Changes the player's name. Only the first change is free. */
export function renamePlayer(player: Player, name: string): void {
  const own = person(player);
  if (own.renames >= FREE_RENAMES) deduct(player, resolveGoods(constantText('PLAYER_RENAME_COST')));
  own.renames++;
  player.record.nickname = name;
}

/** Profile card of another player, including whether the two players are friends or an application is pending. */
function cardFor(player: Player, id: number) {
  const other = requirePlayer(player.world, id);
  return { ...publicProfile(other), friend: areFriends(player, other), isApply: hasFriendApplication(player, other) };
}

export const requestHandlers: Handlers = {
  [CmdCode.OtherPlayerDesc]: (player, { playerId }) => ({ info: cardFor(player, playerId) }),
  [CmdCode.RemoteOtherPlayerDesc]: (player, { playerId }) => ({ info: cardFor(player, playerId) }),
  [CmdCode.PlayerGetAttrs]: (player) => ({
    attr: [{ key: RENAME_COUNT_KEY, type: 'int64', int64Value: person(player).renames }],
  }),
  [CmdCode.PlayerRename]: (player, { newNickname }) => {
    renamePlayer(player, requireUnusedName(player, newNickname, MAX_NAME));
    return {};
  },
  [CmdCode.PlayerModifyDeclaration]: (player, { newDeclaration }) => {
    if (newDeclaration.length > MAX_DECLARATION) throw new Refusal('签名太长了');
    person(player).declaration = requireAllowedText(newDeclaration);
    player.tell(CmdCode.PlayerBc, { attr: [{ key: 'declaration', type: 'string', stringValue: newDeclaration }] });
    return {};
  },
};

export function start(world: World): void {
  world.events.on('profile', (player, record) => {
    record.declaration = person(player).declaration;
  });
}
