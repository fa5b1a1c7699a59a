/** Source text to English. */
export default {
  '第${0}天可领': 'Day ${0}',
  未满足条件: 'Not there yet',
  未配置标题: 'A task',
  '累计充值 ${0}元可领取': 'For ¥${0} in all',
  '累计充值${0}天': 'Top up on ${0} days',

  // The first payments
  首充豪礼: 'Thank-You Gifts',
  '6元': '¥6',
  '30元': '¥30',
  '100元': '¥100',
  '200元': '¥200',
  第1天: 'Day 1',
  第2天: 'Day 2',
  第3天: 'Day 3',
  当前累充: 'Paid so far',

  // Days
  '签到天数：${0}/${1}': 'Days signed: ${0}/${1}',
  已签到: 'Signed for today',
  '签 到': 'Sign In',
  说明: 'Rules',
  '7日签到': 'Seven Days',
  '登录7日，领取10连抽福利': 'Seven days here bring ten friends',
  没有可领取奖励: 'Nothing to claim today',

  // Gift codes
  礼包码兑换: 'Gift Code',
  请输入礼包码: 'Type your code here',
  '输入兑换码即可兑换奖励,兑换成功后 请前往邮箱领取奖励': 'What your code is good for comes by mail',
  '请求中，请稍后再试': 'One moment, please',
  兑换成功: 'Done! Look into your mail',
  找不到该玩家: 'Nobody plays under this name',
  礼包码不存在: 'There is no such code',
  礼包码已使用: 'You have used this code',

  // For members
  尊享特权: 'For Members',
  恭喜您获得: 'You have got',
  尊享服务专属特权: 'Privileges of Your Own',
  '1、游戏版本内容信息抢先知情': '1. Hear first what is new in the game',
  '2、专属服务，更优先的需求反馈渠道': '2. An assistant who hears you first',
  '3、专属福利礼包': '3. A gift for members only',
  '<outline width=2 color=#000000>（<color=#ff77ca><size=24>完成认证且添加专属微信客服</size></color>后即可获得以上特权）</outline>':
    '<outline width=2 color=#000000>(All this is yours <color=#ff77ca><size=24>with a bound phone and your own assistant</size></color>)</outline>',
  前往认证: 'Bind a Phone',
  '领取奖励 ': 'Claim',
  '扫码添加专属客服，随时为您服务': 'Scan this to reach your own assistant',

  // What comes
  '活动开启倒计时:': 'Begins in',

  // Red packets
  新春好礼: 'Red Packets',
  领不停: 'One every day',
  每日额外发放红包: 'A packet for each day',
  '，抽取': 'with',
  随机点券: 'diamonds',
  '剩余时间:': 'Ends in',
  新春红包: 'A Red Packet',
  '开 ': 'Open',
  祝您: 'We wish you',
  好运连连: 'Good Luck',
  客户端数据错误: 'Something is missing here',

  // The jigsaw
  找不到对应目标的数据: 'Something is missing here',
  完成全部任务即可领取: 'When all chests are open',
  '任务${0}': 'Task ${0}',
  '(已完成)': '(done)',
  '(已领取)': '(claimed)',
  暂无途径: 'There is no way there yet',

  // Bounties
  赏金宝藏: 'Bounties',
  选择任一物品类型开启悬赏: 'Choose what you want to be rewarded for',
  设置悬赏: 'Choose This',
  水晶悬赏: 'Crystals',
  招募悬赏: 'Friends',
  点券悬赏: 'Diamonds',
  累计积分: 'Score',
  累计招募: 'Called',
  点券消耗: 'Spent',
  水晶积分进度: 'Crystal score',
  招募次数进度: 'Friends called',
  点券消耗进度: 'Diamonds spent',
  '完成轮次:${0}/${1}': 'Rounds: ${0}/${1}',
  配置有问题: 'Something is missing here',
  '悬赏进度已达最大值，奖励已经全部领取': 'You have claimed all there was',
  '结束倒计时：': 'Ends in',
  挑选任一: 'Choose a',
  宝藏类型: 'Kind of Bounty',
  完成任务: 'Do its tasks',
  获取大量奖励: 'Get Lots of Gifts',
  请传入活动code: 'Something is missing here',
};
