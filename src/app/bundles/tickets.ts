import './every-visit';

export { TicketStatusPageModule } from '../tickets/check/ticket-status-page/ticket-status-page';
export { ExpressTicketsPageModule } from '../tickets/express/express-tickets-page/express-tickets-page';
export { UserPlayedTicketsPageModule } from '../tickets/history/played-tickets-page/played-tickets-page';
export { TiketVeloraPageModule } from '../tickets/sharing/tiket-velora-page/tiket-velora-page';

export { TicketAuth } from '../tickets/authorisation/ticket-auth/ticket-auth';
export { TicketPrepayment } from '../tickets/cash-out/ticket-prepayment/ticket-prepayment';
export { BarcodeScanModal } from '../tickets/check/barcode-scan-modal/barcode-scan-modal';
export { ExpressTicketModal } from '../tickets/express/express-ticket-modal/express-ticket-modal';
export { PlayedTicketModal } from '../tickets/played/played-ticket-modal/played-ticket-modal';
export { ShareTicketModal } from '../tickets/sharing/share-ticket-modal/share-ticket-modal';
