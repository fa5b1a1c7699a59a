/** What the gallery says, for players who read English: mostly longer than the original. */
export const english: Record<string, string> = {
  '升 级': 'Upgrade',
  '升 10 级': 'Upgrade 10 levels',
  '拒 绝': 'Decline',
  '确 定': 'Confirm',
  '召 唤': 'Summon',
  已领取: 'Already claimed',
  前往: 'Go there',
  领取: 'Claim',
  福利: 'Welfare and gifts',
  '第 18 章 · 风铃草原': 'Chapter 18 · The Bluebell Meadows',
  '旅行者小满 Lv.32 gjpqy': 'Wanderer Maggy Lv.32 gjpqy',
  恭喜获得: 'Congratulations',
  '这一行文字太长了，放不进它的框里，所以会变小一些':
    'This line is too long for its box, so its letters become a little smaller',
  '只有一行的位置，后面的文字用省略号代替，不会超出':
    'There is room for one line only, the rest gives way to three dots',
  '小字 20 small print 0123456789': 'Small print of size 20, 0123456789',
  今日不再提示: "Don't ask again today",
  单选: 'Only one of them',
  输入名字: 'Enter a name',
  没有邮件: 'There is no mail',
  '培 养': 'Training',
  '今天也要加油哦！': 'Do your best today as well, and tomorrow, and on every day after that!',
  '第 ${0} 行': 'Row number ${0}',
};
