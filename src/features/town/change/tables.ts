import { table } from '#data/ref/table';

/** What made her stronger or richer; `desc` has places for what the server tells of it. */
export const changeLogRef = table('ChangeLogRef', 'refId', { refId: 'int', name: 'text', desc: 'text' });
