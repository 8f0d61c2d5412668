import { table } from '#data/ref/table';

/** What the people of the street say. */
export const mainInterfaceDialogRef = table('MainInterfaceDialogRef', 'refId', { refId: 'int', desc: 'text' });
