/** The console line for a table that cannot be read as it should. */
export const tableError = (name: string) => `读取【${name}时发生错误，请检查配置！！】`;
