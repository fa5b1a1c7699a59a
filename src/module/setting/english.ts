export default {
  '本设备无法保存数据，不会记住该账号': "This device can't store anything and won't remember your account",
};
