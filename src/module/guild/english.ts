/** Source text to English. */
export default {
  // The hall
  联盟中心: 'Guild Lodge',
  科技中心: 'Workshop',
  冠军联赛: 'Guild War',
  实验室: 'Laboratory',
  联盟boss: 'Guild Boss',
  '倡导绿色正能量聊天，严禁发送任何违规行为~~': 'Be kind to each other, and have fun!',

  // Its members
  退出: 'Leave',
  申请: 'Requests',
  管理: 'Settings',
  签到: 'Sign In',
  '这个盟主很懒什么都没留下。': 'The leader has been too lazy to write anything.',
  '今日您已进行过签到，明天再来吧！': 'You have signed in today. See you tomorrow!',
  你无权限进行此操作: 'Your position is too low for that',
  转让盟主: 'Hand Over',
  任命副盟主: 'Make Deputy',
  任命长老: 'Make Elder',
  降为成员: 'Make Member',
  踢出联盟: 'Expel',
  任命成功: 'It is done',
  解除成功: 'It is done',
  联盟转让成功: 'The guild has a new leader',
  职级改变: 'Your position in the guild has changed',

  // Leaving and handing over
  退出联盟: 'Leave the Guild',
  '(退出联盟不影响个人获得联盟币)': '(Your merit stays yours)',
  '1.退出联盟将清空您在本联盟的历时活跃度': '1. What you have done for this guild no longer counts',
  '2.退出联盟后1小时内无法加入其他联盟，新创建联盟不受影响':
    '2. For an hour no other guild takes you; you may found one',
  '3.退出联盟后将有可能当天无法参加联盟相关副本/活动': '3. Fights of the guild may be closed to you today',
  '4.退出联盟后将科技中心的技能仍会生效': '4. What you have learned in the workshop stays',
  是否继续退出联盟: 'Leave all the same?',
  退出成功: 'You have left the guild',
  '转 让': 'Hand Over',
  '确定将盟主转让给${0}吗？': 'Make ${0} the leader of the guild?',
  '(转让盟主后自动降为成员)': '(You will be a member like all others)',

  // Who wants to join
  申请列表: 'Requests',
  '收到请求：': 'Waiting: ',
  拒绝: 'Refuse',
  同意: 'Accept',
  删除所有: 'Refuse All',
  一键通过: 'Accept All',
  还没有人申请: 'Nobody is waiting',
  联盟的邀请会出现在世界聊天里: 'Everybody reads your invitation in the chat',
  加入: 'Join',
  人数已满: 'Full',
  '要求战力${0}': 'Power ${0}',
  '退出联盟后${0}内无法加入其他联盟': 'Nobody takes you for ${0} after leaving a guild',
  您的战力不符合需求: 'They ask for more power than you have',
  '刚退出联盟，请稍后再加入其他联盟': 'You have just left a guild. Try again later',

  // The log
  备忘录: 'Guild Log',
  还没有记录: 'Nothing has happened yet',
  '成员加入、签到时会记在这里': 'Who joins or signs in stands here',
  退出了联盟: ' has left',
  加入了联盟: ' has joined',
  进行了签到: ' has signed in',
  被踢出了联盟: ' was expelled',

  // Founding
  无: 'None',
  '冠军联赛巅峰赛区联盟第${0}名': 'Place ${0} in the peak zone of the guild war',
  '请你不要再等待，不要再徘徊， 请加入我们的联盟！': 'Why wait? Come and join us!',
  '勇夺全服联盟第一，一起用双手成就自己的梦想。': 'Together we will be the first of all guilds.',
  '没有永恒的游戏，只有永恒的朋友。': 'Games come and go. Friends stay.',
};
