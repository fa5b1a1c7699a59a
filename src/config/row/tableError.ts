/** Error message for a table that can't be read. */
export const tableError = (name: string) => `读取【${name}时发生错误，请检查配置！！】`;
