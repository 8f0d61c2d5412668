import { refs } from '#data/ref/refs';
import { ClothingSuitTypeRefMgr } from '#features/wardrobe/dress/DressRefs';
import { singleton } from '#framework/singleton';
import type { SuitShowConfig } from './SuitShowRules';
import * as tables from './tables';

export const ClothingSuitShowRefMgr = refs(tables.clothingSuitShowRef, {
  id: 'getClothingSuitShowRefById',
  all: 'getRefs',
});

export const ClothingSuitShowSeatRefMgr = refs(tables.clothingSuitShowSeatRef, { id: 'getRef', all: 'getRefs' });

export class ClothingSuitShowConfigRefMgr extends refs(tables.clothingSuitShowConfigRef, {
  id: 'getClothingSuitShowConfigRefById',
}) {
  static override get it(): ClothingSuitShowConfigRefMgr {
    return singleton(this);
  }

  getConfig(): SuitShowConfig | null {
    return this.getClothingSuitShowConfigRefById(1);
  }
}

export const suitTypeName = (type: number): string =>
  ClothingSuitTypeRefMgr.it.getClothingSuitTypeRefById(type)?.name ?? '';
