import { eOpenRefId } from '#framework/enums/eOpenRefId';

export const samples = { FuncOpenDialog: () => eOpenRefId.talent };
