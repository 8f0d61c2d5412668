import { refs } from '#data/ref/refs';
import type { RowOf } from '#data/ref/table';
import { systemPrivilegeRef } from './tables';

export type SystemPrivilegeRef = RowOf<typeof systemPrivilegeRef>;

export const PrivilegeRefMgr = refs(systemPrivilegeRef, {
  id: 'getRef',
  all: 'getAllRefs',
  by: { getRefs: 'type' },
});
