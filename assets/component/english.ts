/** English texts of the parts that all screens share. */
export default {
  领取: 'Claim',
  未达成: 'Not yet',
  已兑换: 'Sold out',
  主: 'A',
  被: 'P',
  暂无联盟: 'No guild yet',
};
