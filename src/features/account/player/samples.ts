import { DesignationRefMgr } from '#data/ref/tables/PlayerRefs';

export const sampleArguments = {
  PlayerTitleDetailView: () => DesignationRefMgr.it.getDesignationRefById(140001),
};
