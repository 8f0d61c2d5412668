import { DesignationRefMgr } from '#data/ref/tables/PlayerRefs';

export const sampleViewArguments = {
  PlayerTitleDetailView: () => DesignationRefMgr.it.getDesignationRefById(140001),
};
