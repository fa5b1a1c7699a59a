/** Texts of the login screens, by login stage. Stages without an entry keep the previous text. */
export const LoadingProcessTips: Readonly<Partial<Record<number, { tips: string }>>> = {
  0: { tips: '正在初始化环境...' },
  1: { tips: '获取版本信息失败\n点击重试' },
  2: { tips: '加载前置配置失败\n点击重试' },
  3: { tips: '加载语言配置失败\n点击重试' },
  4: { tips: '获取服务器信息...' },
  5: { tips: 'SDK登录失败\n点击重试' },
  6: { tips: '获取服务器信息...' },
  9: { tips: '获取服务器失败\n点击重试' },
  11: { tips: '正在获取用户信息...' },
  12: { tips: '获取用户信息失败\n点击重试' },
  13: { tips: '连接登录服socket失败\n点击重试' },
  14: { tips: '连接登录服socket错误\n点击重试' },
  15: { tips: '连接登录服超时\n点击重试' },
  16: { tips: '正在连接游戏服务器...' },
  17: { tips: '连接游戏服务器失败\n点击重试' },
  18: { tips: '连接游戏服socket失败\n点击重试' },
  19: { tips: '连接游戏服socket错误\n点击重试' },
  20: { tips: '连接游戏服超时\n点击重试' },
  21: { tips: '正在加载游戏资源...' },
  22: { tips: '加载游戏资源失败\n点击重试' },
  23: { tips: '正在加载配置...' },
  24: { tips: '正在解压配置...' },
  25: { tips: '正在初始化配置...' },
  26: { tips: '正在解析配置...' },
  27: { tips: '加载配置失败\n点击重试' },
  28: { tips: '正在登录..' },
  29: { tips: '登录游戏socket已断开\n点击重试' },
  30: { tips: '登录失败\n点击重试' },
  31: { tips: '登录超时\n点击重试' },
  32: { tips: '进入游戏...' },
};

/** Why goods can't be bought yet, by the kind of their condition. */
export const SHOP_NOT_ALLOW_TIPS: Readonly<Partial<Record<number, string>>> = {
  0: '无锁',
  1: '人物等级不足',
  2: 'VIP等级不足',
  3: '竞技场排名不足',
  4: '联盟等级不足',
  5: '未通关指定关卡',
  6: '未通关指定关卡',
  7: '探险时长不足',
  8: '未通关该道馆',
  9: '未达到该段位',
  10: '未满足通关层数',
  11: '累计挑战次数不足',
  12: '累计扭蛋次数不足',
};

/** Names of the chat channels that have a tab. */
export const ChannelToText: Readonly<Partial<Record<number, string>>> = {
  1: '世界',
  5: '同服',
  4: '私聊',
  2: '联盟',
};

/** Names of the fish kinds. Rubbish has none. */
export const FISH_TYPE_NAME: Readonly<Partial<Record<number, string>>> = {
  3: '大型鱼',
  2: '中型鱼',
  1: '小型鱼',
  4: '水中生物',
};

/** The numeral of a rune's level: one character each, no Latin letters. */
export const HERO_RUNE_LEVEL: Readonly<Partial<Record<number, string>>> = {
  1: 'Ⅰ',
  2: 'Ⅱ',
  3: 'Ⅲ',
  4: 'Ⅳ',
  5: 'Ⅴ',
};
