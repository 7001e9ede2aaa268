/** A printer that the service drives over the net. */
export interface PrintDevice {
  id: string
  printerName: string
  /** The number on the device, and the key that goes with it. */
  printerSn: string
  printerKey: string
  shopId: string
  /** "OFFLINE" is disconnected, anything else connected. */
  printerStatus?: string
}

/** Without an `id` a printer is added. */
export type PrintDeviceForm = Omit<PrintDevice, 'id'> & { id?: string }
