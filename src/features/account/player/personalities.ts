import { ItemUtils } from '#data/item/ItemUtils';
import { PlayerProxy } from '#data/player/PlayerProxy';
import { AvatarFrameRefMgr, AvatarRefMgr, ChatBubbleMgr } from '#data/ref/tables/PlayerRefs';
import { BeVoF4Type } from '#framework/enums/views';
import { Language } from '#framework/Language';
import { CmdPlayerPersonalityType } from '#protocol/net';

/** Avatar, avatar frame or chat bubble that a player can choose. The protocol calls all three "personality". */
export interface Personality {
  readonly type: CmdPlayerPersonalityType;
  /** Id of the avatar, frame or bubble. The player must own the item with the same id to choose it. */
  readonly id: number;
  readonly name: string;
  readonly desc: string;
  /** Label that says whether a chat bubble is permanent or limited in time. Unset for avatars and avatar frames. */
  readonly time?: string;
}

const { avatar, avatarFrame, chatBubble } = CmdPlayerPersonalityType;

/** Avatars, avatar frames and chat bubbles, in tab order. The index is the `CmdPlayerPersonalityType` minus 1. */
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

/** Whether the player owns this avatar, avatar frame or chat bubble. */
export const isPersonalityOwned = ({ id }: Personality): boolean => ItemUtils.getResItemNum(id) > 0;
/** Whether the player is using this avatar, avatar frame or chat bubble. */
export const isPersonalityWorn = ({ type, id }: Personality): boolean => PlayerProxy.re.isWearPersonality(type, id);

/** Sorts avatars, frames or bubbles: in use first, then owned, then locked. */
export function sortPersonalities(list: readonly Personality[]): Personality[] {
  const place = (one: Personality): number => (isPersonalityWorn(one) ? 0 : isPersonalityOwned(one) ? 1 : 2);
  return [...list].sort((a, b) => place(a) - place(b) || a.id - b.id);
}
