import { table } from '#data/ref/table';

/** Texts for the speech bubbles of people on the street. */
export const mainInterfaceDialogRef = table('MainInterfaceDialogRef', 'refId', { refId: 'int', desc: 'text' });
