import { ItemUtils } from '#data/item/ItemUtils';
import { PlayerProxy } from '#data/player/PlayerProxy';
import { AvatarFrameRefMgr, AvatarRefMgr, ChatBubbleMgr } from '#data/ref/tables/PlayerRefs';
import { BeVoF4Type } from '#framework/enums/views';
import { Language } from '#framework/Language';
import { CmdPlayerPersonalityType } from '#protocol/net';

/** Avatar, avatar frame or chat bubble that a player can choose. */
export interface Personality {
  readonly type: CmdPlayerPersonalityType;
  /** Equals the id of the item that the player must own. */
  readonly id: number;
  readonly name: string;
  readonly desc: string;
  /** Text that says whether it expires. Only chat bubbles have one. */
  readonly time?: string;
}

const { avatar, avatarFrame, chatBubble } = CmdPlayerPersonalityType;

/** In the order of the tabs. The index is the `CmdPlayerPersonalityType` minus 1. */
export const personalityKinds: readonly { readonly tag: string; all(): Personality[] }[] = [
  {
    tag: BeVoF4Type.AVATAR,
    all: () =>
      AvatarRefMgr.it
        .getAllAvatarRef()
        .map(({ avatarRefId: id, desc }) => ({ type: avatar, id, desc, name: ItemUtils.getItemName(id) })),
  },
  {
    tag: BeVoF4Type.AVATAR_FRAME,
    all: () =>
      AvatarFrameRefMgr.it
        .getAllAvatarFrameRef()
        .map(({ avatarFrameRefId: id, name, desc }) => ({ type: avatarFrame, id, name, desc })),
  },
  {
    tag: BeVoF4Type.BUBBLE,
    all: () =>
      ChatBubbleMgr.it.getAllBubbleRef().map(({ chatFaceRefId: id, name, desc, validDays }) => ({
        type: chatBubble,
        id,
        name,
        desc,
        time: validDays > 0 ? Language.zz88 : Language.xf58,
      })),
  },
];

export const isPersonalityOwned = ({ id }: Personality): boolean => ItemUtils.getResItemNum(id) > 0;
export const isPersonalityWorn = ({ type, id }: Personality): boolean => PlayerProxy.re.isWearPersonality(type, id);

/** Sorts the chosen one first, then those that the player owns. */
export function sortPersonalities(list: readonly Personality[]): Personality[] {
  const place = (one: Personality): number => (isPersonalityWorn(one) ? 0 : isPersonalityOwned(one) ? 1 : 2);
  return [...list].sort((a, b) => place(a) - place(b) || a.id - b.id);
}
