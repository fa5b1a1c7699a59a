/** Names of the weekdays. Sunday is 0 and 7. Source texts, to be passed through i18n. */
export const num2weekDay: readonly string[] = ['日', '一', '二', '三', '四', '五', '六', '日'];

export const num2week: readonly string[] = num2weekDay.map((name) => `周${name}`);
