export default {
  变身天赋: 'Talents',
  还没有变身天赋: 'No talents',
  '变身${0}级': 'Transformation ${0}',
  选择其中一个: 'Choose one of them',
  '选择天赋“${0}”吗？\n${1}': 'Choose "${0}"?\n${1}',
};
