import { table } from '#data/ref/table';

/** Texts of the power and income log. `desc` has placeholders for names and amounts. */
export const changeLogRef = table('ChangeLogRef', 'refId', { refId: 'int', name: 'text', desc: 'text' });
