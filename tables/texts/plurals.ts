/** Words that may follow a value like a name or a number without a plural noun behind them. */
const NO_PLURAL_AFTER = 'is|has|gets|shares|takes|wants|wins|comes|of';
const NUMBER = String.raw`(?:\$\{\d\}|(?<![\d.,:])1)(?:<[^>]*>)*`;
const plural = new RegExp(`${NUMBER} (?!(?:${NO_PLURAL_AFTER})\\b)(?:[a-z]+ )?[a-z]+[^s\\W]s\\b`);

/** Whether an English text would say "1 tries" when a number is 1. "Tries: 1" needs no plural. */
export const hasPlural = (text: string): boolean => plural.test(text);
