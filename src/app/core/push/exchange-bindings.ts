/** A user's place in the platform's hierarchy. */
interface Place {
  readonly group?: string | null;
  readonly location?: string | null;
  readonly terminal?: string | null;
}

export interface PushUser extends Place {
  readonly uuid: string;
}

/** A second user whose messages this device receives, too. The record is not stored by this application. */
export interface CoUser extends Place {
  readonly iUserUuid: string;
}

export interface ExchangeBinding {
  readonly exchange: string;
  readonly routingKey: string;
  /** Sent in the headers of the subscription. */
  readonly place: Readonly<Record<keyof Place, string>>;
}

/** Returns everything that the channel subscribes to, in order. Visitors get only the messages for everybody. */
export function exchangeBindings(
  user: PushUser | null,
  coUser: CoUser | null,
  jackpotKeys: readonly string[],
): ExchangeBinding[] {
  const place = placeOf(user);
  const bind = (exchange: string, routingKey: string, at = place) => ({ exchange, routingKey, place: at });
  return [
    bind('VUDO_ALL', '#'),
    bind('VUDO_CO_PARAMETER_ROOT', '#'),
    bind('VUDO_CO_PARAMETER_GROUP', place.group),
    bind('VUDO_CO_PARAMETER_LOCATION', place.location),
    ...(place.terminal ? [bind('VUDO_CO_PARAMETER_TERMINAL', place.terminal)] : []),
    ...(user ? [bind('VUDO_CO_PARAMETER_IUSER', user.uuid), bind('VUDO_LIVE_USER', user.uuid)] : []),
    ...(coUser ? [bind('VUDO_LIVE_USER', coUser.iUserUuid, placeOf(coUser))] : []),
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

function placeOf(at: Place | null): ExchangeBinding['place'] {
  return { terminal: at?.terminal ?? '', location: at?.location ?? '', group: at?.group ?? '' };
}
