import { DesignationRefMgr } from '#data/ref/tables/PlayerRefs';

export const samples = {
  PlayerTitleDetailView: () => DesignationRefMgr.it.getDesignationRefById(140001),
};
