/** Words after which an s says nothing about the number. */
const OTHERS = 'is|has|gets|shares|takes|wants|wins|comes|of';
const NUMBER = String.raw`(?:\$\{\d\}|(?<![\d.,:])1)(?:<[^>]*>)*`;
const plural = new RegExp(`${NUMBER} (?!(?:${OTHERS})\\b)(?:[a-z]+ )?[a-z]+[^s\\W]s\\b`);

/** Whether an English text would say "1 tries" one day. "Tries: 1" needs no plural. */
export const hasPlural = (text: string): boolean => plural.test(text);
