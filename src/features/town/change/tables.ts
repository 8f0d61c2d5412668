import { table } from '#data/ref/table';

/** Text templates for the log of power and income gains. `desc` has placeholders for names and amounts. */
export const changeLogRef = table('ChangeLogRef', 'refId', { refId: 'int', name: 'text', desc: 'text' });
