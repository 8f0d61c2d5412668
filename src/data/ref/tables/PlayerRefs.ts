import { singleton } from '#framework/singleton';
import { RefLoader } from '../RefLoader';
import { refs } from '../refs';
import type { RowOf } from '../table';
import {
  avatarFrameRef,
  avatarRef,
  chatBubbleRef,
  designationRef,
  interactionOptionRef,
  interactionRef,
  playerIdentityRef,
  playerIdentityRefTask,
  playerLevelRef,
  roleNameRef,
} from './tables';

export type PlayerLevelRef = RowOf<typeof playerLevelRef>;
export type PlayerIdentityRef = RowOf<typeof playerIdentityRef>;
export type PlayerIdentityRefTask = RowOf<typeof playerIdentityRefTask>;
export type InteractionRef = RowOf<typeof interactionRef>;
export type DesignationRef = RowOf<typeof designationRef>;

/** Values for each player level. A level without a row has the values of the highest level. */
export const PlayerLevelRefMgr = refs(playerLevelRef, {
  id: 'getPlayerLevelRefById',
  all: 'getPlayerLevelRefList',
  missing: (rows) => rows.at(-1) ?? null,
});

export const PlayerIdentityRefMgr = refs(playerIdentityRef, {
  id: 'getPlayerIdentityRefById',
  all: 'getPlayerIdentityRefList',
});

/** Name of a player's identity (social rank), or "" if the table lacks it. */
export const identityName = (identityRefId: number): string =>
  PlayerIdentityRefMgr.it.getPlayerIdentityRefById(identityRefId)?.name ?? '';

export const PlayerIdentityRefTaskMgr = refs(playerIdentityRefTask, {
  id: 'getPlayerIdentityRefTaskById',
  all: 'getPlayerIdentityRefTaskList',
});

export const DesignationRefMgr = refs(designationRef, { id: 'getDesignationRefById', all: 'getAllRef' });

export const AvatarRefMgr = refs(avatarRef, { id: 'getAvatarRefById', all: 'getAllAvatarRef' });

export const AvatarFrameRefMgr = refs(avatarFrameRef, { id: 'getAvatarFrameRefById', all: 'getAllAvatarFrameRef' });

export const ChatBubbleMgr = refs(chatBubbleRef, { id: 'getChatBubbleById', all: 'getAllBubbleRef' });

export const RoleNameRefMgr = refs(roleNameRef, { id: 'getRoleNameRefById', all: 'getRoleNameRefList' });

/** Pranks that players can play on each other, and the variants of each. */
export class InteractionOptionRefMgr extends refs(interactionOptionRef, {
  id: 'getInteractionOptionRef',
  by: { getInteractionOptionRefs: 'operateRefId' },
}) {
  static override get it(): InteractionOptionRefMgr {
    return singleton(this);
  }

  private readonly pranks = RefLoader.it.gainDict(interactionRef);

  getInteractionRef(id: number): InteractionRef | null {
    return this.pranks.get(id);
  }

  getAllInteractionRef(): InteractionRef[] {
    return this.pranks.values();
  }
}
