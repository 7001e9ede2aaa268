/**
 * Holds the legal texts as headings with paragraphs and renders one of them as a complete HTML
 * page. The key of an entry is the type that policyPage takes. The route that serves the pages
 * lists its accepted types itself, so a new entry has to be named there too.
 */
const policies = {
  usage_protocol: {
    title: '用户协议',
    sections: [
      ['一、服务内容', '岚络会员为商家提供会员管理、收银、营销与预约等服务。您注册或登录即表示同意本协议。'],
      ['二、账号', '账号由企业创建并分配岗位。请妥善保管登录密码与短信验证码，不要交给他人使用。'],
      ['三、数据', '企业录入的会员、商品与订单数据归企业所有，您可以随时要求导出或删除。'],
      ['四、费用', '短信、佣金等增值服务按页面所示价格收费，已充值的短信不支持退款。'],
    ],
  },
  privacy_policy: {
    title: '隐私政策',
    sections: [
      ['一、我们收集的信息', '您的手机号、昵称与头像用于登录和展示；位置信息仅在您选择门店地址时使用。'],
      ['二、设备权限', '相机用于扫码与拍照，相册用于选择图片，NFC 用于读取会员卡。您可以在系统设置中随时关闭。'],
      ['三、信息的保存与保护', '信息加密传输，保存在境内的服务器上。注销账号后，您的个人信息将被删除。'],
      ['四、第三方服务', '支付、推送与地图由第三方提供，他们仅获得完成服务所需的信息。'],
    ],
  },
}

/** A document for the app's frame. The frame cannot open a link itself, so it hands the address to the app. */
export function policyPage(type: keyof typeof policies) {
  const { title, sections } = policies[type]
  // Titles and paragraphs go into the markup as they are, so a < or & in them would be read as
  // HTML. The click listener uses closest, so a click on an element nested in a link counts as
  // well.
  return `<!doctype html>
<html lang="zh">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<title>${title}</title>
<style>body { margin: 1rem; color: #323233; background: #fff; font: 0.9375rem/1.7 sans-serif } h1, h2 { font-size: 1.0625rem } a { color: #1989fa }</style>
<h1>岚络会员${title}</h1>
${sections.map(([heading, text]) => `<h2>${heading}</h2><p>${text}</p>`).join('\n')}
<p>如有疑问，请访问 <a href="https://www.example.com/help">帮助中心</a>。</p>
<script>
addEventListener('click', event => {
  const link = event.target.closest('a')
  if (!link) return
  event.preventDefault()
  parent.postMessage(link.href, '*')
})
</script>
</html>`
}
