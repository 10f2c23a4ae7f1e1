/** A user's position in the platform's hierarchy. */
interface HierarchyPosition {
  readonly group?: string | null;
  readonly location?: string | null;
  readonly terminal?: string | null;
}

export interface PushUser extends HierarchyPosition {
  readonly uuid: string;
}

/** A second user whose messages this device receives, too. The record is not stored by this application. */
export interface CoUser extends HierarchyPosition {
  readonly iUserUuid: string;
}

export interface ExchangeBinding {
  readonly exchange: string;
  readonly routingKey: string;
  /** Sent in the headers of the subscription. */
  readonly position: Readonly<Record<keyof HierarchyPosition, string>>;
}

/** Returns everything that the channel subscribes to, in order. Visitors get only the messages for everybody. */
export function exchangeBindings(
  user: PushUser | null,
  coUser: CoUser | null,
  jackpotKeys: readonly string[],
): ExchangeBinding[] {
  const position = positionHeaders(user);
  const bind = (exchange: string, routingKey: string, at = position) => ({
    exchange,
    routingKey,
    position: at,
  });
  return [
    bind('VUDO_ALL', '#'),
    bind('VUDO_CO_PARAMETER_ROOT', '#'),
    bind('VUDO_CO_PARAMETER_GROUP', position.group),
    bind('VUDO_CO_PARAMETER_LOCATION', position.location),
    ...(position.terminal ? [bind('VUDO_CO_PARAMETER_TERMINAL', position.terminal)] : []),
    ...(user ? [bind('VUDO_CO_PARAMETER_IUSER', user.uuid), bind('VUDO_LIVE_USER', user.uuid)] : []),
    ...(coUser ? [bind('VUDO_LIVE_USER', coUser.iUserUuid, positionHeaders(coUser))] : []),
    ...jackpotKeys.map((key) => bind('VUDO_JACKPOT', key)),
  ];
}

/** Returns `null` if the stored record is missing or invalid. */
export function parseCoUser(text: string | null): CoUser | null {
  try {
    const record = JSON.parse(text ?? 'null') as CoUser | null;
    return record?.iUserUuid ? record : null;
  } catch {
    return null;
  }
}

function positionHeaders(position: HierarchyPosition | null): ExchangeBinding['position'] {
  return {
    terminal: position?.terminal ?? '',
    location: position?.location ?? '',
    group: position?.group ?? '',
  };
}
