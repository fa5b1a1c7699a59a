export default { '跳过 >>': 'Skip >>' };
