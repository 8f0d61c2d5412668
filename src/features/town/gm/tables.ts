import { table } from '#data/ref/table';

/** Vietnamese texts for `TextTest`, which checks how they are drawn. */
export const vnLangRef = { ...table('vnLangRef', 'dictId', { dictId: 'int', vn: 'str' }), when: 'alone' } as const;
