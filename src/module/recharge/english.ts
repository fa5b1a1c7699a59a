/** Source text to English. */
export default {
  点券市场: 'Diamonds',
  '点 券 市 场': 'Diamonds',
  VIP特权: 'VIP',
  '升级到VIP${0}还需${1}经验': '${1} more for VIP ${0}',
  已满级: 'Highest level',
  '首购赠${0}': 'First: +${0}',
  '测试支付：不会扣款': 'Test payment: no money is taken',
  暂时没有商品: 'Nothing for sale right now',
  获取订单失败: 'No order was made. Nothing was paid',
  充值失败: 'The payment has failed',
  '支付中，请稍后再试': 'Paying. Please wait a moment',
  '有未完成的支付，请等待结果': 'A payment is still under way',
  兑换失败: 'The payment has failed',
  '兑换成功，请稍后查收邮件': 'Paid. Your goods are on their way',
  '没有收到支付结果，已支付的商品会自动送达': 'No answer yet. What was paid for will come by itself',
};
