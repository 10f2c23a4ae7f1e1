import { deflateSync } from 'node:zlib';
import type { WebSocket } from 'ws';
import type { Account } from '../accounts/accounts.ts';
import type { Sessions } from '../accounts/sessions.ts';
import type { Edition } from '../editions/edition.ts';
import type { ParameterChange, ParameterUpdate, ServerParameters } from '../editions/server-parameters.ts';
import { PushConnection } from './push-connection.ts';

export interface PushOptions {
  /** Whether the body is compressed. Only messages about external jackpots are not. */
  readonly zip?: boolean;
}

/** Message broker of the platform: delivers published messages to the subscribed clients. */
export class PushBroker {
  readonly instanceCode: string;
  /** If set, no client can connect. */
  refusing = false;
  /** If set, connections stay open, but nothing is sent or received. */
  silent = false;

  private readonly sessions: Sessions;
  private readonly parameters: ServerParameters;
  private readonly connections = new Set<PushConnection>();

  constructor(edition: Edition, sessions: Sessions, parameters: ServerParameters) {
    this.instanceCode = edition.properties.instanceCode;
    this.sessions = sessions;
    this.parameters = parameters;
  }

  publish(
    exchange: string,
    routingKey: string,
    command: string,
    body: unknown,
    { zip = true }: PushOptions = {},
  ): void {
    const text = zip ? compressed(body) : JSON.stringify(body);
    const headers = { COMMAND: command, ZIP: zip ? 'T' : 'F' };
    this.connections.forEach((connection) => connection.deliver(exchange, routingKey, headers, text));
  }

  sendToUser(uuid: string, command: string, body: unknown, options?: PushOptions): void {
    this.publish('VUDO_LIVE_USER', uuid, command, body, options);
  }

  /** Changes a server parameter, and pushes the change to the clients that it applies to. */
  changeParameter(change: ParameterChange): ParameterUpdate {
    const update = this.parameters.change(change);
    const exchange = `VUDO_CO_PARAMETER_${change.level}`;
    // The body is a JSON string with the compressed update.
    this.publish(exchange, change.target ?? '', 'CO_PARAMETERS', compressed(update), { zip: false });
    return update;
  }

  open(socket: WebSocket): void {
    const connection = new PushConnection(socket, this);
    this.connections.add(connection);
    socket.on('close', () => this.connections.delete(connection));
  }

  all(): PushConnection[] {
    return [...this.connections];
  }

  accountOf(token: string | undefined): Account | null {
    return this.sessions.accountOfToken(token);
  }

  reset(): void {
    this.refusing = false;
    this.silent = false;
  }
}

function compressed(value: unknown): string {
  return deflateSync(JSON.stringify(value ?? null)).toString('base64');
}
