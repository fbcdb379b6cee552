"""A connection like a game's own, through libpq, for what no game would do with it."""
import ctypes
import os
import re
from urllib.parse import quote

libpq, libssl, libcrypto = (ctypes.CDLL(name) for name in ("libpq.so.5", "libssl.so.3", "libcrypto.so.3"))
for library, name in ((libpq, "PQconnectdb"), (libpq, "PQprepare"), (libpq, "PQexecPrepared"), (libpq, "PQexec"),
                      (libpq, "PQgetssl"), (libssl, "SSL_get_session"), (libssl, "SSL_get_wbio"),
                      (libcrypto, "BIO_new"), (libcrypto, "BIO_s_mem"), (libcrypto, "EVP_CIPHER_CTX_new"),
                      (libcrypto, "EVP_aes_256_gcm")):
    getattr(library, name).restype = ctypes.c_void_p
for name in ("PQerrorMessage", "PQresultErrorMessage", "PQresultErrorField", "PQgetvalue"):
    getattr(libpq, name).restype = ctypes.c_char_p
CONNECTION_OK, ROWS_OR_NONE, SQLSTATE = 0, (1, 2), ord("C")

# A question in psql's words.
CALL = re.compile(r"(SELECT (?:\* FROM )?door\.\w+)\('((?:[^']|'')*)'(?:, '((?:[^']|'')*)')?\);\s*")


def address(login):
    server = os.environ.get("BRISOLO_TEST_GATEWAY") or f"postgresql:///?dbname={os.environ['PGDATABASE']}"
    return f"{server}&user={quote(login)}"


class Refused(Exception):
    pass


class Game:
    def __init__(self, login, more=""):
        self.connection = ctypes.c_void_p(libpq.PQconnectdb((address(login) + more).encode()))
        if libpq.PQstatus(self.connection) != CONNECTION_OK:
            why = libpq.PQerrorMessage(self.connection).decode()
            self.leave()
            raise Refused(why)

    def leave(self):
        libpq.PQfinish(self.connection)
        self.connection = None

    def __enter__(self):
        return self

    def __exit__(self, *_):
        self.leave()

    def ask(self, sql, *values):
        """What psql -At would print."""
        return self.read(self.put(libpq.PQexecPrepared, sql, values))

    def ask_and_forget(self, sql, *values):
        """Reads no answer."""
        self.put(libpq.PQsendQueryPrepared, sql, values)

    def put(self, send, sql, values):
        self.read(libpq.PQprepare(self.connection, sql.encode(), sql.encode(), 0, None))
        texts = (ctypes.c_char_p * len(values))(*(it.encode() for it in values))
        return send(self.connection, sql.encode(), len(values), texts, None, None, 0)

    def run(self, words):
        return self.read(libpq.PQexec(self.connection, words.encode()))

    def send_raw(self, some):
        """Behind libpq's back, but encrypted."""
        return libssl.SSL_write(ctypes.c_void_p(libpq.PQgetssl(self.connection)), some, len(some))

    def read(self, result):
        result = ctypes.c_void_p(result)
        try:
            if libpq.PQresultStatus(result) not in ROWS_OR_NONE:
                state = libpq.PQresultErrorField(result, SQLSTATE) or b"no answer"
                raise Refused(f"{state.decode()} {libpq.PQresultErrorMessage(result).decode()}")
            columns = range(libpq.PQnfields(result))
            return "\n".join("|".join(libpq.PQgetvalue(result, row, column).decode() for column in columns)
                             for row in range(libpq.PQntuples(result)))
        finally:
            libpq.PQclear(result)


def sql(login, words):
    """What each statement gives, errors included. What isn't a question of a game's is sent as it stands."""
    said = []
    with Game(login) as game:
        while words:
            call = CALL.match(words)
            try:
                if call:
                    values = [it.replace("''", "'") for it in call.groups()[1:] if it is not None]
                    said.append(game.ask(f"{call[1]}({', '.join(f'${n + 1}' for n in range(len(values)))})", *values))
                else:
                    said.append(game.run(words))
            except Refused as why:
                said.append(f"ERROR: {why}")
            words = words[call.end():] if call else ""
    return "\n".join(said).strip()
