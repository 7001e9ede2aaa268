/** The business lives by China's clock, wherever its stand-in runs: "today" begins for both at the same moment. */
process.env.TZ = 'Asia/Shanghai'
