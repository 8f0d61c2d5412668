/** "cn" is the language that the client is written in; files of any other one carry its code in front. */
export const ELangType = { CN: 'cn', TW: 'tw', US: 'us', VN: 'vn', KR: 'kr' } as const;
