import { single } from '#framework/single';
import { refMgr } from '../refMgr';
import type { RowOf } from '../table';
import {
  avatarFrameRef,
  avatarRef,
  chatBubbleRef,
  designationRef,
  interactionRef,
  playerIdentityRef,
  playerIdentityRefTask,
  playerLevelRef,
  roleNameRef,
} from './tables';

export type PlayerLevelRef = RowOf<typeof playerLevelRef>;
export type PlayerIdentityRef = RowOf<typeof playerIdentityRef>;
export type PlayerIdentityRefTask = RowOf<typeof playerIdentityRefTask>;
export type DesignationRef = RowOf<typeof designationRef>;

/** A level that the table lacks has the rights of the highest one. */
export class PlayerLevelRefMgr extends refMgr(
  playerLevelRef,
  'getPlayerLevelRefById',
  'getPlayerLevelRefList',
  (rows) => rows.values().at(-1) ?? null,
) {
  static get it(): PlayerLevelRefMgr {
    return single(this);
  }
}

export class PlayerIdentityRefMgr extends refMgr(
  playerIdentityRef,
  'getPlayerIdentityRefById',
  'getPlayerIdentityRefList',
) {
  static get it(): PlayerIdentityRefMgr {
    return single(this);
  }
}

export class PlayerIdentityRefTaskMgr extends refMgr(
  playerIdentityRefTask,
  'getPlayerIdentityRefTaskById',
  'getPlayerIdentityRefTaskList',
) {
  static get it(): PlayerIdentityRefTaskMgr {
    return single(this);
  }
}

export class DesignationRefMgr extends refMgr(designationRef, 'getDesignationRefById', 'getAllRef') {
  static get it(): DesignationRefMgr {
    return single(this);
  }
}

export class AvatarRefMgr extends refMgr(avatarRef, 'getAvatarRefById', 'getAllAvatarRef') {
  static get it(): AvatarRefMgr {
    return single(this);
  }
}

export class AvatarFrameRefMgr extends refMgr(avatarFrameRef, 'getAvatarFrameRefById', 'getAllAvatarFrameRef') {
  static get it(): AvatarFrameRefMgr {
    return single(this);
  }
}

export class ChatBubbleMgr extends refMgr(chatBubbleRef, 'getChatBubbleById', 'getAllBubbleRef') {
  static get it(): ChatBubbleMgr {
    return single(this);
  }
}

export class RoleNameRefMgr extends refMgr(roleNameRef, 'getRoleNameRefById', 'getRoleNameRefList') {
  static get it(): RoleNameRefMgr {
    return single(this);
  }
}

export class InteractionOptionRefMgr extends refMgr(interactionRef, 'getInteractionRef', 'getInteractionRefList') {
  static get it(): InteractionOptionRefMgr {
    return single(this);
  }
}
